/*
 * Adds a sprite name and its scale to a plain message and has it wait for its turn; the base class
 * handles the OK button.
 */
using TarvexLib;

namespace Game;

/// <summary>A message with a picture.</summary>
/// <param name="image">A sprite.</param>
public sealed class MessageImagePopupPresenter(
    ISoundManager sound, IReactiveNodeSystem queue, string title, string msg, string image, string okLabel, float scale)
    : MessagePopupPresenter(sound, queue, title, msg, okLabel)
{
    public override bool waitsForItsTurn => true;
    public string image { get; } = image;
    public float scale { get; } = scale;
}
