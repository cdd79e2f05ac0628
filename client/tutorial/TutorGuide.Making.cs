using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The texts that lead to a new thing, step by step.</summary>
/// <param name="building">For the building's card, if it has to be put up.</param>
public sealed record MakingTerms(string tab, string card, string create, string building = "");

public abstract partial class TutorGuide
{
    private ArenaScenePresenter? scene => flow.sceneManager.currentScene as ArenaScenePresenter;
    private CraftPopupPresenter? craftWindow => flow.popup.GetOpened<CraftPopupPresenter>() is { isAttached: true } popup ? popup : null;

    /// <summary>Leads the player from the button at home to the recipe, and with a building on to its place.</summary>
    /// <param name="terms">None for players who have done it before: they are only shown the way.</param>
    protected void Make(string ident, MakingTerms? terms)
    {
        if (core.refs.craftInfo.FindByIdent(ident) is not { } craft || PutUp(craft, terms))
            return;

        var category = craft.category?.val ?? CraftCategory.Room;
        if (craftWindow is not { } window)
            LeadFromHome(TutorElementName.ArenaCraftButton, terms, Terms.UiTutorHintCraftButton);
        else if (craft.recipe is { } recipe && !me.HasItemsForRecipe(core.world.GetCurrentFieldSpace(), recipe, count: 1))
            return;
        else if (window.selected?.craftInfo == craft)
            Lead(TutorElementName.CraftCreateButton, terms, terms?.create);
        else if (window.selectedCategory != category)
            Lead(TutorElementName.CraftTab((int)category), terms, terms?.tab);
        else
            Lead(TutorElementName.CraftCard(craft), terms, terms?.card);
    }

    /// <summary>Asks the player to confirm the new room, if its place is being shown.</summary>
    protected bool BuildRoom()
    {
        if (arena?.arenaGameMode != ArenaGameMode.RoomBuild)
            return false;

        Ask(TutorElementName.ArenaBuildRoomButton, Terms.UiTutorHintAcceptBuildRoom);
        return true;
    }

    /// <summary>Leads the player out of the windows for crafting and building.</summary>
    protected bool CloseMaking(bool isFirst = true)
    {
        var element = craftWindow is not null ? TutorElementName.CraftCloseButton
            : scene?.buildingBuilder is { isVisible: true } ? TutorElementName.BuilderCloseButton : null;
        if (element is not null && isFirst)
            Ask(element, Terms.UiTutorHintClose);
        else if (element is not null)
            Point(element);
        return element is not null;
    }

    /// <summary>Leads the player to put up a building that they have bought already.</summary>
    private bool PutUp(ITarvexCraftInfoEntity craft, MakingTerms? terms)
    {
        if (craft.resultBuilding is not { } building || core.world.buildings[building.id]?.boughtCount is not { val: > 0 })
            return false;

        if (scene?.buildingBuilder is not { isVisible: true } builder)
            LeadFromHome(TutorElementName.ArenaBuilderButton, terms, Terms.UiTutorialHintBuilderButton);
        else if (builder.selectedBuildng != building.id)
            Lead(TutorElementName.BuilderCard(building.id), terms, terms?.building);
        else
            Lead(TutorElementName.BuildingConfirmButton, terms, Terms.UiTutorHintAcceptBuildBuilding);
        return true;
    }

    private void LeadFromHome(string button, MakingTerms? terms, string term)
    {
        if (isFree)
            Lead(button, terms, term);
    }

    private void Lead(string element, MakingTerms? terms, string? term)
    {
        if (terms is null)
            Point(element);
        else
            Ask(element, term ?? "");
    }
}
