using Ostrel;
using TarvexLib;
using Vessel.Maths;
using Vessel.Scene;

namespace Game;

/// <summary>A curtain over everything while the game cannot be seen.</summary>
public class LoadingScreenPresenter(IAsyncDelayer delayer) : TarvexSinglePresenter<ILoadingScreenView>
{
    /// <summary>Opacity per second.</summary>
    private const float Speed = 2;

    public float alpha { get; private set; }
    public bool isVisible { get; private set; }

    /// <summary>Whether the server has not answered yet.</summary>
    public virtual bool isServerAwaited => false;

    public void ShowImmediate()
    {
        if (!isVisible)
            Set(isVisible: true, alpha: 1);
    }

    /// <summary>Ends when nothing can be seen behind it.</summary>
    public async Task Show()
    {
        if (isVisible)
            return;

        BeforeShow();
        Set(isVisible: true, alpha: 0);
        await delayer.nextTick;
        await FadeTo(1);
    }

    public async Task Hide()
    {
        if (!isVisible)
            return;

        await FadeTo(0);
        Set(isVisible: false, alpha: 0);
    }

    /// <summary>The place to fill it anew.</summary>
    protected virtual void BeforeShow() { }

    private async Task FadeTo(float target)
    {
        while (alpha != target)
        {
            Set(isVisible: true, Smoothing.MoveTowards(alpha, target, Speed * Time.deltaTime));
            await delayer.nextTick;
        }
    }

    private void Set(bool isVisible, float alpha)
    {
        (this.isVisible, this.alpha) = (isVisible, alpha);
        EmitChanged();
    }
}
