using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Profile;

/// <summary>Asks the profile service over HTTP.</summary>
public sealed class ProfileService(ServiceClientBase serviceClient) : ProfileServiceBase
{
    private readonly ProfileErrorData preconditionError = new(1, ProfileServiceErrorCategory.PreconditionFailure, "Precondition Failure", null);

    public override Task<Result<Profile?, ProfileErrorData>> Get(Pid playerId) =>
        Request(WebMethod.Get, PathOf(playerId), null).ParseProfileResponse(Profile.Parse);

    public override Task<Result<IReadOnlyDictionary<Pid, Profile>?, ProfileErrorData>> Get(ISet<Pid>? playerIds) =>
        Preconditions.NotNull(playerIds, "playerIds cannot be null")
            ? Request(WebMethod.Post, "players/batchget", Json.Serialize(new Dictionary<string, object?>
            {
                ["ids"] = playerIds!.Select(static id => (object?)id.ToString()).ToList(),
            })).ParseProfileResponse(ReadByPlayer)
            : Refuse<IReadOnlyDictionary<Pid, Profile>?>("playerIds cannot be null");

    public override Task<Result<Profile?, ProfileErrorData>> Set(Pid playerId, ProfileParameters? profile) =>
        Preconditions.NotNull(profile, "profile cannot be null")
            ? Request(WebMethod.Put, PathOf(playerId), profile!.ToString()).ParseProfileResponse(Profile.Parse)
            : Refuse<Profile?>("profile cannot be null");

    public override async Task<Result<Profile?, ProfileErrorData>> Update(Pid playerId, ProfileParameters? profile)
    {
        if (!Preconditions.NotNull(profile, "profile cannot be null"))
        {
            return await Refuse<Profile?>("profile cannot be null");
        }

        var found = await Get(playerId);
        if (!found.IsSuccessful && (found.ErrorValue.Category != ProfileServiceErrorCategory.NotFound || profile!.Name is null))
        {
            return found;
        }

        var stored = found.GetValueOrDefaultOnError() ?? new Profile.Builder().Build();
        var (given, kept) = (profile!.Attributes, stored.Attributes);
        return await Set(playerId, new ProfileParameters
        {
            Name = profile.Name ?? stored.Name,
            Attributes = new ProfileAttributes.Builder
            {
                Picture = given.Picture ?? kept.Picture,
                FirstName = given.FirstName ?? kept.FirstName,
                LastName = given.LastName ?? kept.LastName,
                Age = given.Age ?? kept.Age,
                Gender = given.Gender ?? kept.Gender,
                AdsOptOut = given.AdsOptOut ?? kept.AdsOptOut,
            }.Build(),
            Metadata = profile.Metadata ?? new Dictionary<string, object?>(stored.Metadata),
        });
    }

    public override async Task<Result<ProfileErrorData>> Delete(Pid playerId) =>
        await Request(WebMethod.Delete, PathOf(playerId), null).ParseProfileResponse(static reader => reader.ReadObject());

    public override Task<Result<IReadOnlyList<Profile>?, ProfileErrorData>> Search(string name, int offset, int limit) =>
        Request(WebMethod.Post, "players/search", Json.Serialize(new Dictionary<string, object?>
        {
            ["params"] = new Dictionary<string, object?> { ["profile_name"] = name, ["offset"] = offset, ["limit"] = limit },
        })).ParseProfileResponse(ReadList);

    private static string PathOf(Pid player) => $"player/{player}";

    private static IReadOnlyList<Profile>? ReadList(JsonReader reader) => ServiceUtils.ParseReadOnlyCollection(reader, static r => Profile.Parse(r)!);

    private static IReadOnlyDictionary<Pid, Profile>? ReadByPlayer(JsonReader reader)
    {
        if (ReadList(reader) is not { } profiles)
        {
            return null;
        }

        var byPlayer = new Dictionary<Pid, Profile>(profiles.Count);
        foreach (var profile in profiles)
        {
            byPlayer[profile.PlayerId] = profile;
        }

        return byPlayer;
    }

    private Task<ServiceClientResult<string>> Request(WebMethod method, string path, string? body) =>
        serviceClient.RequestString($"playerprofile/v1/app/{serviceClient.Settings.QuarnAppId}/{path}", method, body);

    private Task<Result<T, ProfileErrorData>> Refuse<T>(string message) => Task.FromResult(Result<T, ProfileErrorData>.Error(preconditionError, message));
}

/// <summary>Profiles by player. Errors count as no profile.</summary>
public sealed class ProfileCache(ProfileServiceBase service) : Core.Tasks.AsyncCacheBase<Pid, Profile>
{
    protected override async Task<Option<Profile>> Fetch(Pid key) =>
        (await service.Get(key)).GetValueOrDefaultOnError() is { } profile ? Option<Profile>.Some(profile) : default;

    protected override async Task<IReadOnlyDictionary<Pid, Profile>> Fetch(ISet<Pid> keys) =>
        (await service.Get(keys)).GetValueOrDefaultOnError() ?? new Dictionary<Pid, Profile>();

    protected override bool IsNewer(Profile original, Profile other) => other.UpdatedAt > original.UpdatedAt;
}
