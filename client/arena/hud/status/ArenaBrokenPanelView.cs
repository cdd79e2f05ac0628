/*
 * Shows the state of five pieces of equipment as tinted pictures. OnChanged copies the presenter's
 * state in full and nothing is kept between calls, so calling it again does no harm.
 */
using TarvexLib;
using Vessel.Maths;
using Vessel.Ui;

namespace Game;

public sealed class ArenaBrokenPanelView : TarvexView<ArenaBrokenPanelPresenter>
{
    public required Image hat { get; init; }
    public required Image body { get; init; }
    public required Image legs { get; init; }
    public required Image boots { get; init; }
    public required Image weapon { get; init; }

    public override void OnChanged()
    {
        sceneObject.SetActive(_presenter.isPanelVisible);
        hat.color = GetItemColor(_presenter.isHatStatus);
        body.color = GetItemColor(_presenter.isBodyStatus);
        legs.color = GetItemColor(_presenter.isLegsStatus);
        boots.color = GetItemColor(_presenter.isBootsStatus);
        weapon.color = GetItemColor(_presenter.isWeaponStatus);
    }

    /// <summary>
    /// Any status other than Broken or Bad falls through to white, so a status added later looks
    /// intact until it gets an arm here.
    /// </summary>
    private static Rgba GetItemColor(BrokenStatus status) => ColorProvider.Get(status switch
    {
        BrokenStatus.Broken => Colors.Default.Red,
        BrokenStatus.Bad => Colors.Default.Orange,
        _ => Colors.Default.White,
    });
}
