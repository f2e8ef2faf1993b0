using System.Globalization;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>A number with a button for less and one for more; while one is held, the number runs, faster and faster.</summary>
public sealed class UINumberRange : Component
{
    public enum Format
    {
        Number,
        Percentage,
    }

    /// <summary>Seconds of holding after which the number runs.</summary>
    private const float kClickedEnableElapsedTime = 0.2f;

    public int Min = 0;
    public int Max = 10;

    /// <summary>What a click changes; a running number stays on multiples of it.</summary>
    public int MinStep = 1;

    /// <summary>The most that a running number changes in a frame.</summary>
    public int MaxStep = 3;

    public float Sensitivity = 5;
    public Format format;

    private InputField? shown;
    private int m_number;
    private float m_numberFloat;
    private int direction;
    private float m_elapseTime;
    private float m_ration;
    private bool m_clickEnable = true;

    /// <summary>Comes with the change, which may be 0, and the new number.</summary>
    [Derived]
    public Action<int, int>? OnValueChanged { get; set; }

    public int number
    {
        get => m_number;
        set
        {
            var old = m_number;
            m_number = Math.Clamp(value, Min, Math.Max(Min, Max));
            shown?.SetQuietly(
                m_number.ToString(CultureInfo.InvariantCulture)
                    + (format == Format.Percentage ? "%" : "")
            );
            OnValueChanged?.Invoke(m_number - old, m_number);
        }
    }

    public void OnSubtractButtonDown() => Press(-1);

    public void OnSubtractButtonUp() => Release();

    public void OnSubtractButtonClicked() => Step(-MinStep);

    public void OnAddButtonDown() => Press(1);

    public void OnAddButtonUp() => Release();

    public void OnAddButtonClicked() => Step(MinStep);

    protected override void OnCreated() => shown = Object.Find("InputField")?.Get<InputField>();

    protected override void OnStarted()
    {
        Bind("Sub", OnSubtractButtonDown, OnSubtractButtonUp, OnSubtractButtonClicked);
        Bind("Add", OnAddButtonDown, OnAddButtonUp, OnAddButtonClicked);
    }

    protected override void OnFrame()
    {
        if (direction == 0)
            return;
        if (m_elapseTime < kClickedEnableElapsedTime)
        {
            m_elapseTime += Clock.Delta;
            return;
        }
        m_clickEnable = false;
        var step = MathF.Min(MaxStep, Clock.Delta * Sensitivity * (m_ration + 1));
        if (direction > 0 ? m_number < Max : m_number > Min)
            m_numberFloat += direction * step;
        var grid = Math.Max(1, MinStep);
        number = (int)MathF.Ceiling(m_numberFloat) / grid * grid;
        m_ration += Clock.Delta;
    }

    private void Bind(string name, Action down, Action up, Action clicked)
    {
        if (Object.Find(name)?.Get<UINumberRangeButton>() is not { } button)
            return;
        button.onDown.Add(down);
        button.onUp.Add(up);
        button.onClickAddListener(clicked);
    }

    private void Press(int toward)
    {
        direction = toward;
        m_clickEnable = true;
        m_numberFloat = m_number;
    }

    private void Release()
    {
        direction = 0;
        m_ration = m_elapseTime = 0;
    }

    private void Step(int by)
    {
        if (m_clickEnable)
            number = m_number + by;
    }
}

/// <summary>A button that also tells when it is pressed and released.</summary>
public sealed class UINumberRangeButton : Button
{
    public Signal onDown { get; } = new();

    public Signal onUp { get; } = new();

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (Answers && IsNavigable)
            onDown.Raise();
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        onUp.Raise();
        base.OnPointerUp(pointer);
    }
}
