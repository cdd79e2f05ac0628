using Vessel.Input;
using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>A press anywhere on it leaves the keyboard to its field: whoever scrolls a chat, for example, goes on writing.</summary>
public sealed class InputArea(InputField input) : Component, IKeyboardTarget
{
    public bool leavesKeyboard => Controls.selected == input.sceneObject;

    public void OnSelected(bool isSelected) => input.isAwaited |= isSelected;
}
