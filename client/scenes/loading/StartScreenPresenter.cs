using Ostrel;
using TarvexLib;

namespace Game;

/// <summary>What the player sees from the first frame until the first scene stands, with a few lines that help us to help them.</summary>
public sealed class StartScreenPresenter(IAsyncDelayer delayer, PlatformController platform) : LoadingScreenPresenter(delayer)
{
    private TarvexRunnerSystem? _runner;

    public string userIdLabel { get; private set; } = "";
    public string serverLabel { get; private set; } = "";
    public string versionLabel { get; private set; } = "";
    public string sessionLabel { get; private set; } = "";

    /// <summary>Why the game does not start; empty while it does.</summary>
    public string problemLabel { get; private set; } = "";

    public override bool isServerAwaited => _runner is { isWaiting: true };

    public void SetRunner(TarvexRunnerSystem runner)
    {
        _runner = runner;
        runner.changed.Bind(OnRunnerChanged);
        Lang.langChangedSignal.Bind(OnRunnerChanged);
    }

    public void ShowProblem(string problem)
    {
        problemLabel = problem;
        ShowImmediate();
        (_view as StartScreenView)?.OnSessionChanged();
    }

    private void OnRunnerChanged()
    {
        var server = Lang.TryTr(LangExtensions.GetRegionTerm(_runner!.region), out var name) ? name : "...";
        versionLabel = $"Build: {platform.appVersionFull}";
        userIdLabel = $"UserId: {_runner.userId}";
        serverLabel = $"Server: {server}";
        sessionLabel = $"Session: {_runner.status}";
        (_view as StartScreenView)?.OnSessionChanged();
    }
}
