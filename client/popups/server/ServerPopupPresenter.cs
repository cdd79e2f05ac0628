/*
 * Runs the choice of a region from opening to answer. Attaching starts LoadServers, which pairs
 * cards with regions, loads them together and proposes one if none is selected. Clicks only change
 * _selected and call SetDirty; Validate carries the selection to the cards and the ok button,
 * which closes the popup with the region's key.
 */
using TarvexLib;

namespace Game;

/// <summary>Lets the player choose a region, and proposes the nearest. Answers with its key.</summary>
public sealed class ServerPopupPresenter : TarvexPopupPresenter<string>
{
    private const int CardsCount = 5;

    private static readonly string[] RussianLangs = ["ru", "be"];

    private readonly IAuthApi _authApi;
    private readonly ITarvexRunner _runner;
    private ServerCardPresenter? _selected;

    public ServerPopupPresenter(IAuthApi authApi, ITarvexRunner runner, ISoundManager sound, IReactiveNodeSystem queue) : base(sound, queue)
    {
        (_authApi, _runner) = (authApi, runner);
        serverCards = [.. Enumerable.Range(0, CardsCount).Select(_ => new ServerCardPresenter(queue, this))];
        okBtn = new TarvexTextButtonPresenter(queue);
        if (!isServerSet)
            SetImportant();
    }

    public IReadOnlyList<ServerCardPresenter> serverCards { get; }
    public TarvexTextButtonPresenter okBtn { get; }
    public bool isLoading { get; private set; }
    public string currentRegion => _runner.region;
    public bool isServerSet => _runner.isCurrentRegionSet;

    public void OnCardClicked(ServerCardPresenter card)
    {
        if (card.isLoading || card == _selected)
            return;

        PlayClickSound();
        _selected = card;
        SetDirty();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // Gives the popup a result before the player has chosen: the present region, else the
        // first known one, or null if there are none.
        SetResult(isServerSet ? currentRegion : _authApi.allRegions.FirstOrDefault());
        okBtn.SetText(Lang.Tr(isServerSet ? Terms.UiChangeButton : Terms.UiChooseButton));
        Bind(okBtn.onClick, OnOkBtnClicked);
        LoadServers().Forget();
    }

    protected override void Validate()
    {
        base.Validate();
        foreach (var card in serverCards)
            card.SetSelected(card == _selected);
        // The present region can be selected but not confirmed; with no selection the pattern
        // fails as well.
        okBtn.SetEnabled(_selected is { isActive: false });
    }

    private void OnOkBtnClicked()
    {
        // The card must have finished loading, because its key is read from rI below.
        if (_selected is not { isLoading: false } card)
            return;

        PlayClickSound();
        Hide(card.rI.region);
    }

    private async Task LoadServers()
    {
        if (_authApi.allRegions.Count == 0)
        {
            Hide();
            return;
        }

        isLoading = true;
        // Zip stops at the shorter list: three regions leave two cards unused, and a sixth region
        // gets no card.
        var used = serverCards.Zip(_authApi.allRegions).ToArray();
        // If the present region is not in the list, the default pair has a null card, and the
        // proposal below fills in.
        if (isServerSet)
            _selected = used.FirstOrDefault(pair => pair.Second == currentRegion).First;
        await Task.WhenAll(used.Select(pair => pair.First.SetRegionAsync(pair.Second, _authApi)));
        // The popup may have closed during the wait.
        if (!isAttached)
            return;

        var loaded = used.Select(pair => pair.First).ToArray();
        // Keeps the present region, or a card the player clicked while others were still loading.
        _selected ??= GetBestRegion(loaded);
        // With pings of 180, 240 and 300 the first is marked and turns green. One ping of 150 or
        // less, -1 included, is enough to mark none.
        if (loaded.All(card => card.rI.ping > ServerCardPresenter.GoodPingLimit))
            loaded.MinBy(card => card.rI.ping)!.SetBestPingOverLimit();
        isLoading = false;
        SetDirty();
    }

    private static ServerCardPresenter GetBestRegion(ServerCardPresenter[] cards)
    {
        if (RussianLangs.Contains(DeviceLang.Find()) && cards.FirstOrDefault(card => card.rI.region == Regions.Russia) is { } russia)
            return russia;

        // A ping of zero or less is no candidate, and neither is Russia, even when nearest: of
        // Russia at 40 and others at 90 and -1, the one at 90 wins. If none is left, the first
        // card is taken, so the array must not be empty.
        return cards.Where(card => card.rI is { ping: > 0, region: not Regions.Russia }).MinBy(card => card.rI.ping) ?? cards[0];
    }
}
