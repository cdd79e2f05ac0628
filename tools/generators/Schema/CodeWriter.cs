using System.Text;

namespace Tarvex.Generators.Schema;

/// <summary>Collects lines of code, indents them by their braces and keeps blocks apart.</summary>
internal sealed class CodeWriter
{
    private readonly StringBuilder _text = new();
    private string _last = "";
    private int _depth;

    public void Line(string line)
    {
        if (_last.StartsWith("}") && !line.StartsWith("}"))
            _text.Append('\n');

        _text.Append(' ', 4 * _depth).Append(line).Append('\n');
        _last = line;
    }

    /// <param name="line">The head of a block.</param>
    public void Open(string line)
    {
        if (!_last.StartsWith("}") && (_last.EndsWith(";") || _last.EndsWith("}")))
            _text.Append('\n');

        Line(line);
        Line("{");
        _depth++;
    }

    public void Close(string end = "}")
    {
        _depth--;
        Line(end);
    }

    public override string ToString() => _text.ToString();
}
