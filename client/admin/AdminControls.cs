namespace Game;

public enum AdminTab
{
    Character, Common, Render, Notifications, Task, Bank, Match, Leaderboards, Server, Diary, Trades, Test,
}

/// <summary>In this order the controls of a group stand below each other.</summary>
public enum AdminControlType
{
    Label = 0,
    Checkbox = 1,
    IntSlider = 2,
    ComboBox = 3,
    Slider = 4,
    TextField = 5,
    Button = 6,
}

/// <summary>One thing that developers can read, set or start.</summary>
public abstract record AdminControlItem(string label, int groupIdx, AdminControlType type);

/// <param name="isLive">Whether the text is read anew all the time.</param>
public sealed record AdminLabelItem(string label, int groupIdx, Func<string> action, bool isLive = true)
    : AdminControlItem(label, groupIdx, AdminControlType.Label);

public sealed record AdminCheckBoxItem(string label, int groupIdx, Func<bool> getMethod, Action<bool> setMethod)
    : AdminControlItem(label, groupIdx, AdminControlType.Checkbox);

public sealed record AdminSliderItem(string label, int groupIdx, float min, float max, Func<float> getMethod, Action<float> setMethod, bool isInt = false)
    : AdminControlItem(label, groupIdx, isInt ? AdminControlType.IntSlider : AdminControlType.Slider);

public sealed record AdminComboBoxItem(string label, int groupIdx, AdminChoice choice) : AdminControlItem(label, groupIdx, AdminControlType.ComboBox);

/// <param name="action">Answers whether it could do something with the text.</param>
public sealed record AdminTextFieldItem(string label, int groupIdx, Func<string, bool> action)
    : AdminControlItem(label, groupIdx, AdminControlType.TextField);

public sealed record AdminButtonItem(string label, int groupIdx, Action action) : AdminControlItem(label, groupIdx, AdminControlType.Button);

/// <summary>A list of names, of which one is chosen, or none.</summary>
public sealed class AdminChoice(IReadOnlyList<(string name, uint id)> entries, int selectedIdx = 0)
{
    public IReadOnlyList<(string name, uint id)> entries { get; } = entries;
    public int selectedIdx { get; set; } = entries.Count == 0 ? -1 : selectedIdx;
    public string name => GetName(selectedIdx);
    public uint? id => selectedIdx < 0 ? null : entries[selectedIdx].id;

    /// <summary>From 1 on.</summary>
    public static AdminChoice Numbers(int last, int selectedIdx = 0) =>
        new([.. Enumerable.Range(1, last).Select(i => ($"{i}", (uint)i))], selectedIdx);

    /// <summary>Of several things with the same name the first counts.</summary>
    public static AdminChoice Of<T>(IEnumerable<T> things, Func<T, string> getName, Func<T, uint> getId) =>
        new([.. things.DistinctBy(getName).Select(thing => (getName(thing), getId(thing)))]);

    public string GetName(int index) => index < 0 ? "Отключено" : entries[index].name;
}
