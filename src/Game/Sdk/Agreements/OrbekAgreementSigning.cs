using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>Asks for the game's agreements and signs them for the player.</summary>
public sealed class OrbekAgreementSigning : OrbekObject
{
    private const string Package = "com.orbek.sdk.agreementsigning.";

    public OrbekAgreementSigning()
        : base(new JavaClass(Package + nameof(OrbekAgreementSigning)).New()) { }

    public OrbekAgreementSigning(JavaObject? javaObject)
        : base(javaObject) { }

    public void requestStatus(OrbekStatusRequestListener.Listener? callback) =>
        Java.Call("requestStatus", new OrbekStatusRequestListener(callback));

    public void requestAssignedAgreements(
        OrbekAssignedAgreementsRequestListener.Listener? callback
    ) =>
        Java.Call(
            "requestAssignedAgreements",
            new OrbekAssignedAgreementsRequestListener(callback)
        );

    public void sign(OrbekAgreementSigningFile file, OrbekSigningListener.Listener? callback) =>
        Java.Call("sign", file, new OrbekSigningListener(callback));

    public sealed class OrbekStatusRequestListener(OrbekStatusRequestListener.Listener? m_callback)
        : JavaProxy(Package + nameof(OrbekStatusRequestListener))
    {
        public delegate void Listener(OrbekException exception, OrbekAgreementSigningStatus status);

        public void onResponse(JavaObject? exception, JavaObject? status)
        {
            if (m_callback != null)
                Hand(() =>
                    m_callback(
                        new OrbekException(exception),
                        new OrbekAgreementSigningStatus(status)
                    )
                );
        }
    }

    public sealed class OrbekAssignedAgreementsRequestListener(
        OrbekAssignedAgreementsRequestListener.Listener? m_callback
    ) : JavaProxy(Package + nameof(OrbekAssignedAgreementsRequestListener))
    {
        public delegate void Listener(OrbekException exception, OrbekAssignedAgreements agreements);

        public void onResponse(JavaObject? exception, JavaObject? agreements)
        {
            if (m_callback != null)
                Hand(() =>
                    m_callback(
                        new OrbekException(exception),
                        new OrbekAssignedAgreements(agreements)
                    )
                );
        }
    }

    public sealed class OrbekSigningListener(OrbekSigningListener.Listener? m_callback)
        : JavaProxy(Package + nameof(OrbekSigningListener))
    {
        public delegate void Listener(OrbekException exception);

        public void onSigned(JavaObject? exception)
        {
            if (m_callback != null)
                Hand(() => m_callback(new OrbekException(exception)));
        }
    }
}
