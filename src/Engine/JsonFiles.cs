using System.Text.Json;
using System.Text.Json.Serialization;
using Lumaret.Engine.Drawing;

namespace Lumaret.Engine;

/// <summary>Readers for the files that the first picture waits for. The compiler writes them; others are put together while the game runs.</summary>
[JsonSourceGenerationOptions(JsonSerializerDefaults.Web)]
[JsonSerializable(typeof(Dictionary<string, string>))]
[JsonSerializable(typeof(Dictionary<string, string[]>))]
[JsonSerializable(typeof(Dictionary<string, TextStyles.Entry>))]
[JsonSerializable(typeof(ResourceToolsManifest))]
internal sealed partial class JsonFiles : JsonSerializerContext;
