namespace Vessel.Animation;

/// <summary>A component on the animator's object that takes part in its work.</summary>
public interface IAnimatorListener
{
    /// <summary>A clip has reached a marked moment.</summary>
    void OnAnimatorEvent(in AnimationEvent marked)
    {
    }

    /// <summary>The pose of the frame is set; goals for the hands that are given now still count.</summary>
    void OnAnimatorHands()
    {
    }
}
