using Lumaret.Core;

namespace Lumaret.Features;

/// <summary>A block that carries something to collect.</summary>
public sealed class CollectBlockEntity : BaseBlockEntity;
