/*
 * Compiles the content folder, prints the mistakes as build errors, and returns 0 without
 * mistakes, 1 with some, 2 for wrong arguments.
 */
using Tarvex.Content;

if (args is not [var contentFolder, var schemaFolder, var outputFolder])
{
    Console.Error.WriteLine("Usage: Tarvex.Content CONTENT SCHEMA OUTPUT");
    return 2;
}

var mistakes = new Mistakes();
new ContentCompiler(contentFolder, schemaFolder, outputFolder, mistakes).Run();
foreach (var mistake in mistakes.texts)
    Console.Error.WriteLine($"content : error TVC001: {mistake}");
return mistakes.texts.Count == 0 ? 0 : 1;
