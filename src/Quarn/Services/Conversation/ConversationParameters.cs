/*
 * Carries the arguments of the larger conversation operations, which ConversationService turns
 * into the fields of a request. Each concrete record nests a Builder that inherits its properties,
 * fills in the constructor's values and any defaults, and hands out the plain record through
 * Build. Build runs the record's copy constructor, so setting a property on the builder afterwards
 * doesn't reach the built record, while lists and dictionaries are shared by both. A record made
 * without its Builder gets none of the defaults.
 */
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Conversation;

/// <summary>What the larger operations take. The builders hold the defaults, and check nothing: the service does.</summary>
public abstract record ConversationParameters
{
    /// <summary>The player for whom a server acts; a player acts for nobody else.</summary>
    public Pid? AppAuthTarget { get; set; }

    public bool IgnorePermissionChecks { get; set; }
}

public record CreateParameters : ConversationParameters
{
    /// <summary>The service makes one up when it is empty.</summary>
    public string? ConversationId { get; set; }

    public IDictionary<string, object?>? MetaData { get; set; }

    public AccessType AccessType { get; set; }

    public TimeSpan TimeToLive { get; set; }

    public IReadOnlyList<Pid>? Subscribers { get; set; }

    /// <summary>
    /// A player whose Permission lists no names is dropped before the request is written.
    /// </summary>
    public IReadOnlyDictionary<Pid, Permission>? Permissions { get; set; }

    /// <summary>
    /// A value other than OneToOne and OneToMany reaches the call as null.
    /// </summary>
    public Audience Audience { get; set; }

    public sealed record Builder : CreateParameters
    {
        /// <summary>
        /// The service is told the lifetime in seconds, so this default goes out as a ttl of
        /// 2592000. A record made without the Builder has a lifetime of zero.
        /// </summary>
        public Builder() => TimeToLive = TimeSpan.FromDays(30);

        /// <summary>
        /// The copy has the type CreateParameters, not Builder. Record equality compares that type
        /// as well, so a builder and what it built are never equal.
        /// </summary>
        public CreateParameters Build() => new(this);
    }
}

public record GetParameters : ConversationParameters
{
    /// <summary>
    /// Sent as one text, and the answer is then read as one conversation. For several ids there is
    /// the overload of Get that takes a sequence.
    /// </summary>
    public string? ConversationId { get; set; }

    public ConversationFilter FilterAttributes { get; set; }

    public IReadOnlyList<Pid>? FilterPids { get; set; }

    public Range? FilterRange { get; set; }

    public sealed record Builder : GetParameters
    {
        public Builder(string? conversationId) => ConversationId = conversationId;

        public GetParameters Build() => new(this);
    }
}

/// <summary>Joining creates a conversation that isn't there yet.</summary>
public record JoinParameters : ConversationParameters
{
    public string? ConversationId { get; set; }

    public IDictionary<string, object?>? MetaData { get; set; }

    public AccessType AccessType { get; set; }

    public TimeSpan TimeToLive { get; set; }

    public IReadOnlyList<Pid>? Subscribers { get; set; }

    public JoinFilter JoinAttributes { get; set; }

    public IReadOnlyList<Pid>? FilterPids { get; set; }

    public Range? FilterRange { get; set; }

    public string? RetentionPolicy { get; set; }

    public sealed record Builder : JoinParameters
    {
        /// <summary>
        /// Sets the same 30 days as for creating, because a join may have to create the
        /// conversation.
        /// </summary>
        public Builder(string? conversationId) => (ConversationId, TimeToLive) = (conversationId, TimeSpan.FromDays(30));

        public JoinParameters Build() => new(this);
    }
}

public record ReportUsersParameters : ConversationParameters
{
    public string? ConversationId { get; set; }

    public IReadOnlyList<Pid>? OffensivePids { get; set; }

    /// <summary>
    /// No check demands a category here, unlike in ReportMessageParameters.
    /// </summary>
    public ReportCategoryCode CategoryCodes { get; set; }

    public string? Reason { get; set; }

    public sealed record Builder : ReportUsersParameters
    {
        public Builder(string? conversationId) => ConversationId = conversationId;

        public ReportUsersParameters Build() => new(this);
    }
}

/// <summary>Two are equal when conversation and metadata are: the text doesn't count.</summary>
public record MessageParameters : ConversationParameters
{
    public string? ConversationId { get; set; }

    public string? Text { get; set; }

    /// <summary>The language of the text, for the filter of bad words.</summary>
    public string? ProfanityFilterLanguage { get; set; }

    public IDictionary<string, object?>? MetaData { get; set; }

    /// <summary>
    /// Replaces the equality that the compiler would generate, which compares dictionaries by
    /// reference. Neither the player acted for nor the permission flag counts here. Comparing
    /// EqualityContract keeps a Builder from equalling a plain record.
    /// </summary>
    public virtual bool Equals(MessageParameters? other) =>
        other is not null && EqualityContract == other.EqualityContract
        && ConversationId == other.ConversationId && ConversationEquality.InOrder(MetaData, other.MetaData);

    /// <summary>
    /// Built from the id alone, so equal records have equal hashes. Messages of one conversation
    /// share a hash and are told apart by Equals. The id can be set, so don't change it while the
    /// record is a key.
    /// </summary>
    public override int GetHashCode() => ConversationId?.GetHashCode() ?? 0;

    public sealed record Builder : MessageParameters
    {
        public Builder(string? conversationId, string? text, string? profanityFilterLanguage) =>
            (ConversationId, Text, ProfanityFilterLanguage) = (conversationId, text, profanityFilterLanguage);

        public MessageParameters Build() => new(this);
    }
}

/// <summary>Two are equal when conversation and metadata are.</summary>
public record EditMetaParameters : ConversationParameters
{
    public string? ConversationId { get; set; }

    public IDictionary<string, object?>? MetaData { get; set; }

    public virtual bool Equals(EditMetaParameters? other) =>
        other is not null && EqualityContract == other.EqualityContract
        && ConversationId == other.ConversationId && ConversationEquality.InOrder(MetaData, other.MetaData);

    /// <summary>
    /// Must use nothing that Equals leaves out, or equal records could get different hashes.
    /// </summary>
    public override int GetHashCode() => ConversationId?.GetHashCode() ?? 0;

    public sealed record Builder : EditMetaParameters
    {
        public Builder(string? conversationId) => ConversationId = conversationId;

        public EditMetaParameters Build() => new(this);
    }
}

public record ReportMessageParameters : ConversationParameters
{
    public string? ConversationId { get; set; }

    public long MessageId { get; set; }

    /// <summary>
    /// At 0 the report fails its check and isn't sent.
    /// </summary>
    public ReportCategoryCode CategoryCodes { get; set; }

    public string? Reason { get; set; }

    public sealed record Builder : ReportMessageParameters
    {
        public Builder(string? conversationId, long messageId) => (ConversationId, MessageId) = (conversationId, messageId);

        public ReportMessageParameters Build() => new(this);
    }
}

public record GetSubscribedConversationsParameters : ConversationParameters
{
    /// <summary>
    /// At 0 the request carries no attribute filter.
    /// </summary>
    public SubscribersFilter FilterAttributes { get; set; }

    public int PageNumber { get; set; }

    public int PageSize { get; set; }

    public sealed record Builder : GetSubscribedConversationsParameters
    {
        /// <summary>
        /// The page number stays 0 unless it is set.
        /// </summary>
        public Builder() => PageSize = 10;

        public GetSubscribedConversationsParameters Build() => new(this);
    }
}
