/*
 * Holds what one building's card shows, and passes a click to the builder that owns it. The owner
 * marks it dirty on each of its own passes, and Validate then reads the bought count and the open
 * tab anew.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A building that the player has bought and not yet put anywhere.</summary>
public sealed class BuildingCardPresenter(BuildingBuilderPresenter owner, ITarvexBuildingInfoEntity buildingInfo, IReactiveNodeSystem queue)
    : TarvexSingleReactivePresenter(queue)
{
    private readonly uint _stylePoints = buildingInfo.stylePoints?.val ?? 0;

    public string tutorId { get; } = TutorElementName.BuilderCard(buildingInfo.id);
    public string nameLabel => buildingInfo.GetName();
    public string iconName { get; } = buildingInfo.icon?.name
        ?? (buildingInfo.decor is null ? Const.Sprites.IconMachine : Const.Sprites.IconDecor);

    public string stylePtsLabel => $"+{_stylePoints.ToStringWithSeparatedThousandths()}";
    public bool isStylePtsVisible => _stylePoints != 0;
    public string countLabel { get; private set; } = "";
    public bool isVisible { get; private set; }

    public void OnClick() => owner.OnCardClicked(buildingInfo);

    protected override void Validate()
    {
        base.Validate();
        // A building without an entry counts as 0, and so its card is hidden.
        var count = owner.buildingSpace[buildingInfo.id]?.boughtCount?.val ?? 0;
        countLabel = count.ToPooledString();
        // "is not null" binds tighter than "==": decor shows on the decor tab, and the rest on the
        // other.
        isVisible = count != 0 && owner.isDecorSelected == buildingInfo.decor is not null;
    }
}
