using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>Chooses one of several kinds, and also marks those that aren't chosen.</summary>
public sealed class UIFactoryTypeControl : UICheckBoxControl
{
    public override void SetTag(UICheckBox? box, bool isOn)
    {
        base.SetTag(box, isOn);
        box?.Object.Find("NotOpt")?.SetActive(!isOn);
    }
}
