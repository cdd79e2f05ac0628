/*
 * Holds six pieces as short text and turns one of them into a looping SoundClip. Play looks the
 * song up, lays its themes out in the order of the form and goes through the bars once: the song's
 * groove writes the accompaniment of a bar, then PlayTune writes the melody on top. Both speak in
 * steps of the scale, which Song.NoteOf turns into notes, and both only add samples to one Score.
 * Score.Finish has to come last, since it adds the room and evens out the loudness of what has
 * been collected.
 */
using Vessel.Audio;

namespace Game.Art.Sounds;

/// <summary>
/// Six pieces that can go round for an hour. A theme has eight bars: a chord for each, as a step of the scale, and a tune in half beats.
/// </summary>
internal static class Music
{
    /// <summary>
    /// Half tones above the root for steps 1 to 7. NoteOf divides by seven, so a scale needs
    /// exactly seven entries.
    /// </summary>
    private static readonly int[] Major = [0, 2, 4, 5, 7, 9, 11];
    private static readonly int[] Minor = [0, 2, 3, 5, 7, 8, 10];
    private static readonly int[] Dorian = [0, 2, 3, 5, 7, 9, 10];

    /// <summary>
    /// Must stand below the three scales: static fields are set from top to bottom, and a song made
    /// earlier would take null for its scale.
    /// </summary>
    private static readonly Dictionary<string, Song> Songs = new()
    {
        // A lullaby for somebody who has nearly finished the ironing.
        ["music_main"] = new(80, 65, Major, Lullaby, Instruments.Pluck, 0, "ABA", new Theme("1 6 4 5 1 3 4 5",
                "5 . 3 . 5 . 8 .", "6 . 5 . 3 . . .", "6 . 8 . 6 . 4 .", "5 . . . 2 . 3 .", "5 . 3 . 5 . 8 .", "9 . 8 . 7 . 5 .",
                "8 . 6 . 4 . 6 .", "5 . . . . . . ."),
            new Theme("4 5 3 6 2 5 1 1",
                "8 . . 9 10 . 8 .", "9 . . 7 5 . . .", "7 . 5 . 3 . 5 .", "6 . . . 8 . . .", "9 . 8 . 6 . 4 .", "5 . 7 . 9 . 7 .",
                "8 . . . 5 . 3 .", "1 . . . . . . .")),

        // Market day, with a limp.
        ["music_city"] = new(104, 67, Major, Market, Instruments.Reed, 0.12f, "AABA", new Theme("1 6 2 5 1 4 5 1",
                "5 6 5 3 1 . 3 .", "6 . 3 . 1 2 3 .", "4 . 6 . 4 3 2 .", "5 . 5 4 2 . . .", "5 6 5 3 1 . 3 .", "4 . 6 8 6 . 4 .",
                "5 . 7 . 9 . 7 .", "8 . . . . . . ."),
            new Theme("4 4 1 6 2 5 1 5",
                "8 . 6 . 4 . 6 8", "10 . 8 . 6 . . .", "8 . 5 . 3 . 5 .", "6 . . 5 3 . . .", "4 6 4 . 2 . 4 .", "5 7 5 . 2 . 5 .",
                "3 . 5 . 8 . 5 .", "7 . 5 . 2 . . .")),

        // Sheets in the wind.
        ["music_farm1"] = new(92, 60, Major, Stroll, Instruments.Whistle, 0.05f, "AABA", new Theme("1 5 6 4 1 5 4 1",
                "10 . . 9 8 . . .", "9 . 7 . 5 . . .", "8 . . 6 5 . 6 .", "8 . . . . . . .", "10 . . 9 8 . 10 .", "12 . . 9 7 . . .",
                "8 . 6 . 5 . 6 .", "8 . . . . . . ."),
            new Theme("6 3 4 1 6 3 2 5",
                "8 . 10 . 13 . . .", "12 . 10 . 7 . . .", "8 . 6 . 8 . 10 .", "8 . . . 5 . . .", "6 . 8 . 10 . . .", "12 . . 10 7 . . .",
                "9 . 8 . 6 . 4 .", "5 . 7 . 9 . . .")),

        // Everything drips, in colours.
        ["music_farm2"] = new(104, 62, Dorian, Drip, Instruments.Pluck, 0, "AABA", new Theme("1 4 1 4 3 7 4 1",
                "8 . 5 8 . 10 . 8", "11 . 8 . 6 . 8 .", "5 . 8 . 7 5 . .", "6 . . 4 . . 6 .", "10 . 7 10 . 12 . 10", "9 . 11 . 7 . . .",
                "8 . 6 8 . 11 . 8", "8 . . . . . . ."),
            new Theme("6 7 1 1 6 7 4 5",
                "8 . . 10 . . 8 .", "9 . . 11 . . 9 .", "10 . 8 . 5 . . .", ". . 5 . 8 . 10 .", "13 . . 10 . . 8 .", "11 . . 9 . . 7 .",
                "8 . 6 . 4 . 6 .", "5 . 7 . 9 . . .")),

        // The boilers have not been told to stop.
        ["music_farm3"] = new(116, 64, Minor, Boiler, Instruments.Reed, 0, "AABA", new Theme("1 6 7 1 1 6 4 5",
                "1 . 3 . 5 . . .", "6 . 5 . 3 . 1 .", "2 . 4 . 7 . . .", "5 . . . 3 . . .", "1 . 3 . 5 . 8 .", "8 . 6 . 3 . . .",
                "4 . 6 . 8 . 6 .", "5 . . . . . . ."),
            new Theme("4 1 6 7 4 1 7 5",
                "8 . . . 6 . 4 .", "5 . . . 3 . . .", "6 . 8 . 10 . . .", "9 . . . 7 . . .", "8 . 6 . 4 . 6 .", "5 . 3 . 1 . 3 .",
                "4 . 2 . 7 . . .", "5 . . . 2 . . .")),

        // Ferns, and something behind them that keeps time.
        ["music_jungle"] = new(100, 57, Minor, Jungle, Instruments.Marimba, 0, "AABA", new Theme("1 1 7 7 6 6 7 1",
                "8 . 10 . 8 . 5 .", "8 10 . 12 . 10 8 .", "7 . 9 . 11 . . .", "9 . 7 . . . . .", "8 . 10 . 13 . 10 .", "8 . 6 . 8 . 10 .",
                "9 . 11 . 9 . 7 .", "8 . . 5 . . . ."),
            new Theme("3 3 4 4 6 7 1 1",
                "10 . 12 . 14 . 12 .", "10 . . 12 . . 10 .", "11 . 8 . 11 . 13 .", "11 . . 8 . . . .", "10 . 8 . 6 . 8 .",
                "9 . 11 . 14 . 11 .", "12 . 10 . 8 . 5 .", "8 . . . . . . .")),
    };

    /// <summary>
    /// Writes the accompaniment of one bar. The chord is a step from 1 to 7, and bar counts from
    /// the start of the piece, so a groove begins at beat bar * 4.
    /// </summary>
    private delegate void Groove(Score score, Song song, int bar, int chord);

    public static IEnumerable<string> Names => Songs.Keys;

    /// <summary>
    /// Renders the whole piece anew on each call; SoundBook keeps the result. An unknown name
    /// throws.
    /// </summary>
    public static SoundClip Play(string name)
    {
        var song = Songs[name];
        // A letter other than A picks the second theme. ABA gives 24 bars, AABA 32.
        var themes = song.form.Select(letter => letter == 'A' ? song.first : song.second).ToArray();
        var score = new Score(song.beatsPerMinute, themes.Length * Theme.Bars, song.swing);
        for (var bar = 0; bar < themes.Length * Theme.Bars; bar++)
        {
            var theme = themes[bar / Theme.Bars];
            var chord = theme.ChordOf(bar % Theme.Bars);
            // The groove plays in every bar. The tune is left out in bars 8 to 11, counted from 0,
            // if the form has four letters; ABA has no repeat there, so its tune goes through.
            song.groove(score, song, bar, chord);
            // The tune waits during the first half of the second round, so that one can hear the rest.
            if (song.form.Length < 4 || bar / 4 != 2)
                PlayTune(score, song, theme, bar, chord);
        }

        return score.Finish(roomSize: name == "music_jungle" ? 1.6f : 1.1f);
    }

    private static void PlayTune(Score score, Song song, Theme theme, int bar, int chord)
    {
        var tune = theme.TuneOf(bar % Theme.Bars);
        for (var i = 0; i < tune.Length; i++)
        {
            if (tune[i] is not { } step)
                continue;

            // Counts the dots behind the note, up to five half beats in all. In "8 . . 9" the 8
            // gets 3, that is 1.5 beats plus 0.3 of ringing; a note without dots still gets one
            // full beat. Dots at the start of the next bar are not counted.
            var length = 1;
            while (i + length < tune.Length && tune[i + length] is null && length < 5)
                length++;
            // On the heavy beats a tune rests on the chord, whoever wrote it.
            if (i % 4 == 0)
                step = NearestInChord(step, chord);
            // The loudness comes with the lead instrument; one that Song.loudness does not name
            // gets 0.17, as Reed does.
            score.Play(song.lead, song.NoteOf(step), bar * 4 + i * 0.5f, MathF.Max(1, length * 0.5f) + 0.3f, song.loudness);
        }
    }

    /// <summary>
    /// Tries the step itself, then one down, then one up. Step 9 over chord 3 is 6 steps away, one
    /// down is 5, and neither belongs to the chord; one up gives step 10, 7 steps away, which is
    /// the chord's root again.
    /// </summary>
    private static int NearestInChord(int step, int chord)
    {
        foreach (var change in (ReadOnlySpan<int>)[0, -1, 1, -2])
        {
            // Adding 28, four octaves of steps, keeps the sum positive, since % keeps the sign of
            // a negative number. 0, 2 and 4 are root, third and fifth.
            if ((step + change - chord + 28) % 7 is 0 or 2 or 4)
                return step + change;
        }

        return step;
    }

    /// <summary>
    /// Plays three notes, every other step from the chord's own. Score files rendered notes under
    /// the instrument's method name, the note and the length, so two instruments must not share a
    /// name.
    /// </summary>
    private static void Chord(Score score, Song song, Func<int, float, float[]> instrument, int chord, float at, float length,
        float volume, int octave = 0)
    {
        for (var i = 0; i < 3; i++)
        {
            // Within one octave, or the chords would jump about.
            var step = chord + i * 2;
            // Chord 5 asks for steps 5, 7 and 9; 9 becomes 2, the same tone an octave lower. The
            // octave shift comes on top of this.
            score.Play(instrument, song.NoteOf(step > 7 ? step - 7 : step) + octave * 12, at, length, volume);
        }
    }

    private static void Lullaby(Score score, Song song, int bar, int chord)
    {
        var at = bar * 4f;
        Chord(score, song, Instruments.Organ, chord, at, 4.2f, 0.075f, -1);
        score.Play(Instruments.Bass, song.NoteOf(chord) - 24, at, 3, 0.42f);
        // Steps above the chord: root, fifth, octave, then the third and fifth above that, and
        // back down, one on each half beat.
        foreach (var (i, step) in ((int[])[0, 4, 7, 9, 11, 9, 7, 4]).Index())
            score.Play(Instruments.Pluck, song.NoteOf(chord + step) - 12, at + i * 0.5f, 1.6f, i == 0 ? 0.26f : 0.18f);
        score.Play(Instruments.Brush(0.5f, 4200), at + 1, 0.05f);
        score.Play(Instruments.Brush(0.5f, 4200), at + 3, 0.06f);
    }

    private static void Market(Score score, Song song, int bar, int chord)
    {
        var at = bar * 4f;
        score.Play(Instruments.Bass, song.NoteOf(chord) - 24, at, 1.4f, 0.5f);
        // The fifth of the chord. From chord 4 up it is step 8 or more, so an octave is taken off
        // to keep the bass low: chord 4 lands on root - 24, chord 3 on root - 13.
        score.Play(Instruments.Bass, song.NoteOf(chord + 4) - 24 - (chord > 3 ? 12 : 0), at + 2, 1.4f, 0.42f);
        foreach (var beat in (ReadOnlySpan<float>)[1, 2.5f, 3])
            Chord(score, song, Instruments.Pluck, chord, at + beat, 0.9f, beat == 2.5f ? 0.12f : 0.2f);
        for (var i = 0; i < 8; i++)
            score.Play(Instruments.Brush(0.12f, 6200), at + i * 0.5f, i % 4 == 2 ? 0.11f : 0.045f);
        score.Play(Instruments.Drum(95, 50, 0.2f), at, 0.4f);
        // Marks the end of each group of four bars, on the last half beat.
        if (bar % 4 == 3)
            score.Play(Instruments.Block(900), at + 3.5f, 0.12f);
    }

    private static void Stroll(Score score, Song song, int bar, int chord)
    {
        var at = bar * 4f;
        Chord(score, song, Instruments.Organ, chord, at, 4.2f, 0.05f);
        // Chords 5 to 7 go down an octave, which keeps the bass between 17 and 7 half tones below
        // the root.
        score.Play(Instruments.Bass, song.NoteOf(chord) - 12 - (chord > 4 ? 12 : 0), at, 2, 0.42f);
        score.Play(Instruments.Bass, song.NoteOf(chord) - 12 - (chord > 4 ? 12 : 0), at + 2.5f, 1, 0.26f);
        foreach (var (i, step) in ((int[])[0, 4, 2, 4, 7, 4, 2, 4]).Index())
            score.Play(Instruments.Pluck, song.NoteOf(chord + step) - (chord > 4 ? 12 : 0), at + i * 0.5f, 1.2f,
                i % 4 == 0 ? 0.26f : 0.17f);
        foreach (var beat in (ReadOnlySpan<float>)[1, 3])
            score.Play(Instruments.Brush(0.3f, 3600), at + beat, 0.08f);
    }

    private static void Drip(Score score, Song song, int bar, int chord)
    {
        var at = bar * 4f;
        foreach (var (beat, step) in (ReadOnlySpan<(float, int)>)[(0, 0), (1.5f, 0), (2, 4), (3.5f, 0)])
            score.Play(Instruments.Bass, song.NoteOf(chord + step) - 24 - (chord > 4 ? 12 : 0), at + beat, 1, beat == 0 ? 0.5f : 0.32f);
        Chord(score, song, Instruments.Organ, chord, at, 4.1f, 0.045f);
        // i % 3 * 2 gives 0, 2, 4, 0: root, third, fifth and root again. Chords up to 4 are lifted
        // an octave and higher ones are not, which keeps the figure in one register.
        foreach (var (i, beat) in ((float[])[0.5f, 1.5f, 2.5f, 3]).Index())
            score.Play(Instruments.Marimba, song.NoteOf(chord + i % 3 * 2) + (chord > 4 ? 0 : 12), at + beat, 0.7f, 0.14f);
        for (var i = 0; i < 4; i++)
            score.Play(Instruments.Brush(0.14f, 5200), at + i + 0.5f, 0.07f);
        score.Play(Instruments.Drum(110, 55, 0.2f), at, 0.42f);
        score.Play(Instruments.Drum(110, 55, 0.2f), at + 2.5f, 0.3f);
        score.Play(Instruments.Brush(0.2f, 2600), at + 1, 0.14f);
        score.Play(Instruments.Brush(0.2f, 2600), at + 3, 0.14f);
    }

    private static void Boiler(Score score, Song song, int bar, int chord)
    {
        var at = bar * 4f;
        // Eight even half beats. Beats 0 and 2 are louder, and the last note jumps up an octave
        // and leads into the next bar.
        for (var i = 0; i < 8; i++)
            score.Play(Instruments.Bass, song.NoteOf(chord) - 24 - (chord > 4 ? 12 : 0) + (i == 7 ? 12 : 0), at + i * 0.5f, 0.55f,
                i % 4 == 0 ? 0.46f : 0.3f);
        Chord(score, song, Instruments.Organ, chord, at, 4.1f, 0.055f, -1);
        Chord(score, song, Instruments.Pluck, chord, at + 1.5f, 0.8f, 0.13f, -1);
        Chord(score, song, Instruments.Pluck, chord, at + 3, 0.8f, 0.13f, -1);
        foreach (var beat in (ReadOnlySpan<float>)[0, 2, 2.5f])
            score.Play(Instruments.Drum(105, 45, 0.22f), at + beat, 0.5f);
        // Somebody hits a pipe, and means it.
        score.Play(Instruments.Block(640), at + 1, 0.15f);
        score.Play(Instruments.Block(560), at + 3, 0.15f);
        for (var i = 0; i < 8; i++)
            score.Play(Instruments.Brush(0.1f, 5600), at + i * 0.5f, 0.06f);
    }

    private static void Jungle(Score score, Song song, int bar, int chord)
    {
        var at = bar * 4f;
        Chord(score, song, Instruments.Organ, chord, at, 4.2f, 0.05f);
        foreach (var (beat, volume) in (ReadOnlySpan<(float, float)>)[(0, 0.5f), (1.5f, 0.3f), (3, 0.36f)])
            score.Play(Instruments.Bass, song.NoteOf(chord) - 12 - (chord > 4 ? 12 : 0), at + beat, 1.2f, volume);
        foreach (var (beat, pitch, volume) in (ReadOnlySpan<(float, float, float)>)[(0, 520, 0.2f), (0.5f, 780, 0.1f), (1, 780, 0.13f),
            (1.5f, 520, 0.18f), (2.5f, 520, 0.15f),
            (3, 980, 0.12f), (3.5f, 780, 0.1f)])
            score.Play(Instruments.Block(pitch), at + beat, volume);
        foreach (var beat in (ReadOnlySpan<float>)[0, 1.5f, 2])
            score.Play(Instruments.Drum(130, 70, 0.26f), at + beat, beat == 0 ? 0.5f : 0.32f);
        for (var i = 0; i < 8; i++)
            score.Play(Instruments.Brush(0.1f, 7000), at + i * 0.5f, i % 2 == 0 ? 0.03f : 0.06f);
    }

    /// <param name="root">The note of step 1.</param>
    /// <param name="form">Which theme follows which.</param>
    private sealed record Song(
        float beatsPerMinute, int root, int[] scale, Groove groove, Func<int, float, float[]> lead, float swing, string form,
        Theme first, Theme second)
    {
        // Held notes carry further than those that fade.
        public float loudness { get; } = lead == Instruments.Pluck ? 0.55f : lead == Instruments.Marimba ? 0.5f
            : lead == Instruments.Whistle ? 0.2f : 0.17f;

        /// <summary>
        /// Step 1 is the root, 8 the octave above. For step 9, 15 divided by 7 gives octave 2 and
        /// index 1: root + 2 + 12 in each of the three scales. Step 0 is the seventh below the
        /// root; below -6 the index would turn negative and throw.
        /// </summary>
        public int NoteOf(int step)
        {
            var (octave, index) = Math.DivRem(step + 6, 7);
            return root + scale[index] + (octave - 1) * 12;
        }
    }

    private sealed class Theme(string chords, params string[] tune)
    {
        public const int Bars = 8;

        private readonly int[] _chords = [.. chords.Split(' ').Select(int.Parse)];
        /// <summary>
        /// Whatever is no number, such as the dot, becomes null. The split is on single spaces, so
        /// a doubled space would add an entry and push the rest of the bar back by half a beat.
        /// </summary>
        private readonly int?[][] _tune = [.. tune.Select(bar => bar.Split(' ')
            .Select(step => int.TryParse(step, out var number) ? number : (int?)null).ToArray())];

        public int ChordOf(int bar) => _chords[bar];

        public int?[] TuneOf(int bar) => _tune[bar];
    }
}
