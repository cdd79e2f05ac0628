using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Finds clans or players by a part of their name.</summary>
public abstract class SearchPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : ClanGuardedPopupPresenter(core, flow)
{
    private readonly Guid? _clan = core.world.me.clan?.clanId;
    private string _searchedName = "";

    public IReadOnlyList<ClanRowPresenter> found { get; private set; } = [];
    public abstract string titleLabel { get; }
    public abstract string placeholderLabel { get; }
    public abstract string hintLabel { get; }

    /// <summary>Nothing as long as nobody has been looked for.</summary>
    public string statusText => _guard.isProcessing ? Lang.Tr(loadingTerm)
        : found.Count > 0 ? Lang.Tr(foundTerm)
        : _searchedName.Length > 0 ? Lang.Tr(notFoundTerm)
        : "";

    protected abstract string loadingTerm { get; }
    protected abstract string foundTerm { get; }
    protected abstract string notFoundTerm { get; }

    public async Task Search(string name)
    {
        _searchedName = name;
        if (_guard.isProcessing)
            return;

        Show(await _guard.Run(() => Find(name)));

        // The player has thought of another name meanwhile.
        if (name != _searchedName)
            await Search(_searchedName);
    }

    internal void Show(IReadOnlyList<ClanRowPresenter> rows)
    {
        found = rows;
        SetDirty();
    }

    protected Task SearchAgain() => Search(_searchedName);

    protected abstract Task<IReadOnlyList<ClanRowPresenter>> Find(string name);

    protected override void OnAttached()
    {
        base.OnAttached();
        With(_flow.clientObserver).Bind(_core.world.me, CloseWithTheClan);
        Search("").Forget();
    }

    /// <summary>Closes the window when the player has joined or left a clan, since what it found was meant for the situation before.</summary>
    private void CloseWithTheClan()
    {
        if (_core.world.me.clan?.clanId != _clan)
            Hide();
    }
}
