using Game;
using Ostrel;
using Vessel.Assets;
using Vessel.Storage;
using Vessel.Ui;

namespace Tarvex.Desktop;

/// <summary>The game as players start it.</summary>
internal sealed class PlayWindow : IDisposable
{
    private readonly LocalServer _server;
    private readonly DesktopPlatformController _platform;
    private readonly GameWindow _game;

    public PlayWindow(IQzLogger logger)
    {
        Preferences.Open(Path.Combine(Deployment.current.dataFolder, "preferences.json"));

        // It takes about as long as the window.
        _server = new LocalServer(logger);
        QzInject.StaticContainer.Bind<ILocalServer>(_server);
        if (ServerMode.Current == ServerMode.Local)
            _ = Task.Run(_server.EnsureRunning);

        var sprites = new SpriteSheet();
        GameAssets.Paint(sprites);
        _game = new GameWindow("Tarvex", sprites, isSmooth: !LocalSettings.IsLowGraphics, logger, GameAssets.TryAddSprite);
        GameAssets.Add();
        _platform = new DesktopPlatformController(logger);
        ProtoApp.Build(_platform, logger, _game.window.SetFrameCap);
    }

    public void Run()
    {
        while (!_game.window.shouldClose && !_platform.isQuitting)
            _game.Step();
    }

    /// <summary>Plays by itself and writes pictures, one each given number of seconds.</summary>
    public void TakeShots(string folder, float every, int count)
    {
        Directory.CreateDirectory(folder);
        for (var i = 1; i <= count; i++)
        {
            var end = Vessel.Scene.Time.realtime + every;
            while (Vessel.Scene.Time.realtime < end)
                _game.Step();
            _game.Step(screenshot: Path.Combine(folder, $"{i:D2}.png"));
        }
    }

    public void Dispose()
    {
        _game.Dispose();
        Preferences.Save();
        _server.Dispose();
    }
}
