/*
 * Runs a conversation as a small state machine that its caller must step regularly: first
 * TryPlayDialog, then TryPlaySpeech. The first waits for its time and picks a dialog; the second
 * shows one line, waits, and goes on until the lines run out. Then it resets the state and draws
 * the next pause.
 */
using Ostrel;
using Vessel.Scene;

namespace Game;

/// <param name="speechId">A term.</param>
public readonly record struct ConversationSpeech(DowntownCitizenView target, string speechId);

public sealed record ConversationDialog(IReadOnlyList<ConversationSpeech> speeches);

/// <summary>Lets citizens who stand together talk, one line after another, whether the player listens or not.</summary>
public sealed class DowntownConversationView : Component
{
    private const float SpeechDelay = 3;

    private QzInject.Lazy<TarvexAppView> _view;
    private int _currentDialogId;
    /// <summary>
    /// Zero means that no time has been drawn yet.
    /// </summary>
    private double _nextDialogTs;
    private bool _isDialogPlayed;
    private float _speechTimer;
    private int _currentSpeechId;

    public required IReadOnlyList<ConversationDialog> dialogs { get; init; }

    /// <summary>Between two dialogs, in seconds.</summary>
    public (float min, float max) delay { get; init; } = (5, 10);

    /// <summary>Begins a dialog when it is time for one, and never the same twice.</summary>
    public void TryPlayDialog()
    {
        if (_isDialogPlayed || dialogs.Count == 0)
            return;

        if (_nextDialogTs == 0)
        {
            // This one is not played; it only counts as the last dialog, so the first choice is
            // random, too.
            _currentDialogId = QzRandom.global.Index(dialogs.Count);
            DrawNextDialogTs();
        }

        if (Time.time <= _nextDialogTs)
            return;

        // The last dialog weighs 0 and the others 1, so two dialogs take turns.
        _currentDialogId = QzRandom.global.Element(Enumerable.Range(0, dialogs.Count), id => id == _currentDialogId ? 0 : 1);
        _isDialogPlayed = true;
    }

    public void TryPlaySpeech()
    {
        if (!_isDialogPlayed)
            return;

        if (_speechTimer > 0)
        {
            _speechTimer -= Time.deltaTime;
            return;
        }

        // Once the index has passed the last line, control falls through to the reset. The last
        // line has had its 3 seconds by then, so the pause comes on top.
        if (dialogs[_currentDialogId].speeches is var speeches && _currentSpeechId < speeches.Count)
        {
            var (target, speechId) = speeches[_currentSpeechId++];
            target.arenaEntity?.TryShowSpeech(_view.instance!.notificationManager, speechId);
            _speechTimer = SpeechDelay;
            return;
        }

        (_speechTimer, _currentSpeechId, _isDialogPlayed) = (0, 0, false);
        DrawNextDialogTs();
    }

    private void DrawNextDialogTs() => _nextDialogTs = Time.time + QzRandom.global.Range(delay.min, delay.max);
}
