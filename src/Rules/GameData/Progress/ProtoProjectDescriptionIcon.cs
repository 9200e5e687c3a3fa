using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>An icon of a project's description. None of its members travel.</summary>
[ProtoContract]
public sealed partial class ProtoProjectDescriptionIcon;
