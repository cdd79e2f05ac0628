using System.Text;
using Ostrel;
using TarvexLib;
using Vessel.Assets;
using Vessel.Storage;

namespace Game;

public sealed partial class TarvexAppFlow
{
    private const int PlatformSeconds = 30;

    private bool _isFlowStarted;
    private bool _isToldOfAccount;

    /// <summary>Everything that the game reads before it can begin: reference data, scripts, texts.</summary>
    public async Task Load()
    {
        await LoadRefs();
        ImportantLog("refs loaded");
        await lang.Load();
        ImportantLog("lang loaded");
    }

    /// <summary>Begins with the scene that will probably come first: it takes as long as the way to the server.</summary>
    public void PrepareScene() =>
        AssetCatalogue.Prepare(_runner.creds.isSet ? Const.FetchablesAssets.Scenes.MapScene : Const.FetchablesAssets.Scenes.CreationScene);

    public async Task LoadRefs()
    {
        var list = Encoding.UTF8.GetString(await LoadFile("refs.txt"));
        // All are asked for at once, and read in the order of the list.
        var files = list.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Append("scripts.bin").Select(LoadFile);
        var contents = await Task.WhenAll(files);
        foreach (var refs in contents.AsSpan(..^1))
            _core.LoadRefs(refs);
        _core.InitRefs();
        _core.LoadScripts(contents[^1]);
    }

    /// <summary>Begins to run the frames, asks what must be asked once, and goes online.</summary>
    public async Task Start()
    {
        StartFrames();

        // A failure in one of these must not keep the player offline.
        await Try("license shown", ShowLicense);
        await Try("device checked", TryShowBadDeviceWarning);
        await Try("platform loaded", () => platform.Load().WithTimeout(PlatformSeconds));
        await Try("patchnote loaded", TryShowPatchnotes);
        _runner.Start();
        ImportantLog("runner started");
    }

    /// <summary>Says that the game already runs, and ends.</summary>
    public async Task EndSecondStart()
    {
        logger.Log("The game already runs");
        StartFrames();
        await delayer.nextTick;
        await popupFactory.ShowSecondStart();
        QuitGame();
    }

    /// <summary>From now on <see cref="Update"/> and <see cref="LateUpdate"/> do something.</summary>
    public void StartFrames()
    {
        _updateFlowSystem.Startup();
        _lateUpdateFlowSystem.Startup();
        _isFlowStarted = true;
    }

    public void Update()
    {
        if (_isFlowStarted)
            _updateFlowSystem.Execute();
    }

    public void LateUpdate()
    {
        if (_isFlowStarted)
            _lateUpdateFlowSystem.Execute();
    }

    public async Task ShowLicense()
    {
        await delayer.nextTick;
        if (Preferences.HasKey(PreferenceKey.License))
            return;

        var license = popupFactory.License();
        license.SetImportant();
        await popup.ShowPopup(license);
        Preferences.Set(PreferenceKey.License, 1);
        Preferences.Save();
    }

    /// <summary>Tries again to write an account that could not be written, and says once which file it is about.</summary>
    public void KeepAccount()
    {
        if (!_runner.creds.isUnwritten)
            return;

        _runner.creds.Save();
        if (!_runner.creds.isUnwritten || _isToldOfAccount)
            return;

        _isToldOfAccount = true;
        popupFactory.ShowUnwrittenAccount(_runner.creds.path).Forget();
    }

    public async Task TryShowBadDeviceWarning()
    {
        if (!platform.isLowEndDevice || LocalSettings.IsDeviceWarningDisabled)
            return;

        await popupFactory.ShowMessage(
            Lang.Tr(Terms.UiDeviceWarning), $"{Lang.Tr(Terms.UiDeviceWarningText1)}\n\n{Lang.Tr(Terms.UiDeviceWarningText2)}\n");
        LocalSettings.IsDeviceWarningDisabled.Set(true);
        LocalSettings.IsLowGraphics.Set(true);
    }

    public async Task TryShowPatchnotes()
    {
        if ((int)platform.build == LocalSettings.LastBuildNumberForPatchnotes)
            return;

        LocalSettings.LastBuildNumberForPatchnotes.Set((int)platform.build);
        await popupFactory.ShowPatchnotes();
    }

    /// <summary>Closes whatever lies uppermost, or asks whether to leave the game. While the tutorial asks for something, only that.</summary>
    public async Task OnBackPressed()
    {
        // The terms are a question too, but one that only an answer closes.
        var areTermsOpen = popup.IsOpenedAndActive<LicensePopupPresenter>();
        var isFree = !lockManager.hasLock && !areTermsOpen;
        var isAsked = !areTermsOpen && popup.IsOpenedAndActive<ConfirmPopupPresenter>();
        if (popup.isAnyOpened && isFree || isAsked)
            popup.OnBackClicked();
        else if (!(isFree && sceneManager.currentScene?.TryGoBack() == true) && await popupFactory.ShowQuitAppDialog())
            QuitGame();
    }

    /// <summary>For a popup that must be gone within the call.</summary>
    public void ForceUpdatePopups() => _popupAnimationProxySystem.Execute();

    /// <summary>The steps of the start and of each connection.</summary>
    public void ImportantLog(string message) => logger.Log(message);

    public void Admin_SetBankDisabled() => isBankDisabled = true;

    public void QuitGame() => platform.QuitGame();

    private async Task<byte[]> LoadFile(string name)
    {
        var bytes = await net.LoadFile(name);
        return bytes.Length > 0 ? bytes : throw new ConnectionException($"Failed to load {name}");
    }

    private async Task Try(string step, Func<Task> run)
    {
        try
        {
            await run();
            ImportantLog(step);
        }
        catch (Exception problem)
        {
            logger.LogException(problem, $"Not {step}");
        }
    }
}
