/*
 * Gives each supported character a small index and copies its advance and kerning out of the font
 * file once, so that later lookups are plain array reads. Callers turn a character into an index
 * with IndexOf and pass that index, not the font's glyph number, to AdvanceOf and KerningOf.
 */
namespace Vessel.Text;

/// <summary>Advances and kerning of the characters we use, in flat tables: laying out text asks for them thousands of times a frame.</summary>
public sealed class FontFace
{
    private const int TableEnd = 0x2300;
    private const char Replacement = '?';

    private readonly short[] _indexOf = new short[TableEnd];
    private readonly float[] _advances;
    private readonly float[] _kerning;

    public FontFace(FontFile file, string? letters = null)
    {
        this.file = file;
        var characters = letters?.ToCharArray() ?? Characters().ToArray();
        glyphs = Array.ConvertAll(characters, character => file.GlyphOf(character));
        _advances = Array.ConvertAll(glyphs, file.AdvanceOf);

        Array.Fill(_indexOf, (short)-1);
        // Characters must lie below TableEnd, or this write fails.
        for (var i = 0; i < characters.Length; i++)
            _indexOf[characters[i]] = (short)i;

        _kerning = new float[glyphs.Length * glyphs.Length];
        Parallel.For(0, glyphs.Length, left =>
        {
            // Each left glyph fills a row of its own, so the threads never write to the same
            // element.
            for (var right = 0; right < glyphs.Length; right++)
                _kerning[left * glyphs.Length + right] = file.KerningOf(glyphs[left], glyphs[right]);
        });
    }

    public FontFile file { get; }

    /// <summary>The font's own glyph numbers, by our index.</summary>
    public int[] glyphs { get; }

    public bool Has(char character) => character < TableEnd && _indexOf[character] >= 0;

    /// <summary>
    /// Other characters share the index of '?', so letters must contain it for this fallback to
    /// work.
    /// </summary>
    public int IndexOf(char character) => _indexOf[Has(character) ? character : Replacement];

    public float AdvanceOf(int index) => _advances[index];

    public float KerningOf(int left, int right) => _kerning[left * glyphs.Length + right];

    private static IEnumerable<char> Characters()
    {
        var latin = Enumerable.Range(0x20, 95).Concat(Enumerable.Range(0xA0, 96));
        var cyrillic = Enumerable.Range(0x400, 96);
        return latin.Concat(cyrillic).Select(code => (char)code).Concat("ŒœŸҐґ–—‘’“”„•…€№→←↑↓∞−");
    }
}
