using System.Net;

namespace Tarvex.Server;

/// <summary>What a web service says to a request: its content, or just why there is none.</summary>
public readonly record struct Reply(HttpStatusCode status, VeskSpan content)
{
    public static implicit operator Reply(HttpStatusCode status) => new(status, VeskSpan.empty);
    public static implicit operator Reply(VeskSpan? content) => new(content is null ? HttpStatusCode.BadRequest : HttpStatusCode.OK, content ?? VeskSpan.empty);
}
