/*
 * Ignores requests to vibrate, so tests need no device.
 */
namespace Game.Tests.arena;

public sealed class TestVibrator : IVibrator
{
    public void TryVibrate(Vibrator.Type type) { }
}
