using Vessel.Input;
using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>A press anywhere on it leaves the keyboard to its field: whoever scrolls a chat, for example, goes on writing.</summary>
public sealed class InputArea(InputField field) : Component, IKeyboardTarget
{
    public void OnSelected(bool isSelected) => field.isAwaited |= isSelected;
}
