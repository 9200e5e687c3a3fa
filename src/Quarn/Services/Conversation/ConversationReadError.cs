/*
 * Names why a conversation call failed; no member is zero, so a default value is no named error.
 */
namespace Quarn.Qdk.Services.Conversation;

public enum ConversationReadError
{
    Unknown = -1,
    InternalError = -2,
    ReadAccessDenied = -3,
    ConversationDoesNotExist = -4,
    PreconditionFailure = -5,
}
