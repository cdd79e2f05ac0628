using Vessel.Scene;

namespace Vessel.Tests.Scene;

/// <summary>For tests that make objects: none of them outlives its test.</summary>
public abstract class SceneTests
{
    [TearDown]
    public void EndScene()
    {
        Loop.Quit();
        Time.scale = 1;
    }
}
