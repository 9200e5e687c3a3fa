namespace Quarn.Qdk.Services.Conversation;

/// <summary>A chat.</summary>
public sealed record Conversation(string ConversationId);
