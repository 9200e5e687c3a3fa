using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Notes that the player has looked at the storage tray.</summary>
[ProtoContract]
public sealed partial class SetLastSeenStorage : TimeBasedTransaction;
