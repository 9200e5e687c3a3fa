using Quarn.Core.Net;
using Quarn.Ferrow.PaymentsValidation;
using Quarn.Qdk.Services.Conversation;
using Quarn.Qdk.Services.Finder;
using Quarn.Qdk.Services.Identity;
using Quarn.Qdk.Services.Leaderboards;
using Quarn.Qdk.Services.Log;
using Quarn.Qdk.Services.Messaging;
using Quarn.Qdk.Services.ProfanityFilter;
using Quarn.Qdk.Services.Storage;
using Quarn.Qdk.Services.Track;

namespace TransactionSystem;

/// <summary>The online services that transactions reach. A program names those that it has.</summary>
public interface IServiceLocator
{
    StoragePackageBase? Storage => null;

    ConversationPackageBase? Conversation => null;

    IdentityPackageBase? Identity => null;

    PaymentsValidationPackageBase? PaymentsValidation => null;

    TrackPackageBase? Track => null;

    /// <summary>The remote log.</summary>
    LogPackageBase? SplunkLog => null;

    ProfanityFilterPackageBase? ProfanityFilter => null;

    // No transaction of the game's own reaches these.

    FinderPackageBase? Finder => null;

    MessagingPackageBase? Messaging => null;

    LeaderboardPackageBase? Leaderboard => null;

    WebClientBase? WebClient => null;
}
