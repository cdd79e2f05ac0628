using Game;
using Ostrel;
using TarvexLib;
using Vessel.Scene;
using Vessel.Storage;

namespace Tarvex.Desktop;

/// <summary>The game as players start it.</summary>
internal sealed class PlayWindow : IDisposable
{
    // If the game is closed and started again at once, the old one may still be closing its sound device.
    private static readonly TimeSpan EndingTime = TimeSpan.FromSeconds(1.5);

    private readonly ProcessLock? _lock;
    private readonly LocalServer _server;
    private readonly GameWindow _game;

    public PlayWindow(IQzLogger logger)
    {
        var folder = Deployment.current.dataFolder;
        _lock = ProcessLock.TryTake(Path.Combine(folder, "game.lock"), EndingTime);

        // The window takes longest.
        var opening = Task.Run(() => Prepare(folder, logger, isOnlyOne: _lock is not null));
        _game = new GameWindow(StartScreenView.Name, logger, place: window =>
        {
            opening.Wait();
            // Without a card each pixel costs the processor.
            window.FitToMonitor(canGrow: Gl11.HasCard(), wasMaximized: Preferences.GetInt(PreferenceKey.WindowMaximized) != 0);
        });
        _server = opening.Result;
        QzInject.StaticContainer.Bind<ILocalServer>(_server);
        GameAssets.Add();
        ProtoApp.Build(new DesktopPlatformController(logger), logger, isOnlyOne: _lock is not null);
    }

    public void Run()
    {
        while (!_game.isOver)
            _game.Step();
    }

    /// <summary>Writes a picture again and again, whether somebody plays or not.</summary>
    public void TakeShots(string folder, float everySeconds, int count)
    {
        Directory.CreateDirectory(folder);
        for (var i = 1; i <= count && !_game.isOver; i++)
        {
            for (var end = Time.realtime + everySeconds; Time.realtime < end && !_game.isOver;)
                _game.Step();
            _game.Step(screenshot: Path.Combine(folder, $"{i:D2}.png"));
        }
    }

    public void Dispose()
    {
        Preferences.Set(PreferenceKey.WindowMaximized, _game.window.isMaximized ? 1 : 0);
        _game.Dispose();
        Preferences.Save();
        _server.Dispose();
        _lock?.Dispose();
    }

    /// <summary>All that needs no window: the preferences, and the server, which takes a while to start.</summary>
    private static LocalServer Prepare(string folder, IQzLogger logger, bool isOnlyOne)
    {
        HttpClient.DefaultProxy = new LocalBypassProxy(HttpClient.DefaultProxy);
        var server = new LocalServer(logger);
        // A second game does not start a server yet: the first one might join it, and lose it when the second one ends.
        if (isOnlyOne && ServerMode.Current == ServerMode.Local)
            _ = server.EnsureRunning();
        Preferences.Open(Path.Combine(folder, "preferences.json"));
        return server;
    }
}
