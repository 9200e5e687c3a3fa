/*
 * Holds the online services that a transaction under test can reach, as properties that start out
 * null, so a test assigns just those its transaction needs and any other is reported as missing by
 * its null value.
 */
using Quarn.Qdk.Services.Conversation;
using Quarn.Ferrow.PaymentsValidation;
using Quarn.Qdk.Services.Log;
using Quarn.Qdk.Services.ProfanityFilter;
using Quarn.Qdk.Services.Storage;
using Quarn.Qdk.Services.Track;

namespace Rules.Tests.Transactions;

/// <summary>No online services but those that a test puts in.</summary>
internal sealed class TestServices : IServiceLocator
{
    public StoragePackageBase? Storage { get; set; }

    public ConversationPackageBase? Conversation { get; set; }

    public TrackPackageBase? Track { get; set; }

    public LogPackageBase? SplunkLog { get; set; }

    public PaymentsValidationPackageBase? PaymentsValidation { get; set; }

    public ProfanityFilterPackageBase? ProfanityFilter { get; set; }
}
