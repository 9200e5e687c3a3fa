using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Identity;

/// <summary>The person to whom a game account belongs, and how this person can sign in elsewhere.</summary>
public sealed record UserAccount : IdentityRecord<UserAccount>
{
    public UserAccount()
    {
    }

    public UserAccount(Qid id, string? name, EmailState? email, FacebookState? facebook = null, SiwaState? siwa = null) =>
        (Id, Name, Email, Facebook, Siwa) = (id, name, email, facebook, siwa);

    public Qid Id { get; private set; }

    public string? Name { get; private set; }

    public EmailState? Email { get; private set; }

    public FacebookState? Facebook { get; private set; }

    public SiwaState? Siwa { get; private set; }

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "id":
                Id = reader.ReadQid() ?? Id;
                return true;
            case "name":
                Name = reader.ReadString()?.ToString() ?? Name;
                return true;
            case "email":
                Email = EmailState.Parse(reader);
                return true;
            case "facebook":
                Facebook = FacebookState.Parse(reader);
                return true;
            case "siwa":
                Siwa = SiwaState.Parse(reader);
                return true;
            default:
                return false;
        }
    }

    protected override void WriteMembers(JsonFragment json)
    {
        json.Put("id", Id.ToString());
        json.Put("name", Name);
        json.PutIfSet("email", Email);
        json.PutIfSet("facebook", Facebook);
        json.PutIfSet("siwa", Siwa);
    }
}

public sealed record EmailState : IdentityRecord<EmailState>
{
    public EmailState()
    {
    }

    public EmailState(string? id, bool verified, bool marketingOptIn)
    {
        if (Preconditions.NotNull(id, "id"))
        {
            (Id, Verified, MarketingOptIn) = (id, verified, marketingOptIn);
        }
    }

    /// <summary>The address.</summary>
    public string? Id { get; private set; }

    /// <summary>A code that was sent there has come back.</summary>
    public bool Verified { get; private set; }

    public bool MarketingOptIn { get; private set; }

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "id":
                Id = reader.ReadString()?.ToString() ?? Id;
                return true;
            case "verified":
                Verified = reader.ReadBool() ?? Verified;
                return true;
            case "marketing_opt_in":
                MarketingOptIn = reader.ReadBool() ?? MarketingOptIn;
                return true;
            default:
                return false;
        }
    }

    protected override void WriteMembers(JsonFragment json)
    {
        json.Put("id", Id);
        json.Put("verified", Verified);
        json.Put("marketing_opt_in", MarketingOptIn);
    }
}

public sealed record FacebookState : IdentityRecord<FacebookState>
{
    public FacebookState()
    {
    }

    public FacebookState(bool verified) => Verified = verified;

    public bool Verified { get; private set; }

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "verified":
                Verified = reader.ReadBool() ?? Verified;
                return true;
            case "connected":
                reader.IgnoreObject();
                return true;
            default:
                return false;
        }
    }

    protected override void WriteMembers(JsonFragment json) => json.Put("verified", Verified);
}

public sealed record SiwaState : IdentityRecord<SiwaState>
{
    public SiwaState()
    {
    }

    public SiwaState(bool verified, Qid id) => (Verified, Id) = (verified, id);

    public bool Verified { get; private set; }

    public Qid Id { get; private set; }

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "verified":
                Verified = reader.ReadBool() ?? Verified;
                return true;
            case "qid":
                Id = reader.ReadQid() ?? Id;
                return true;
            default:
                return false;
        }
    }

    protected override void WriteMembers(JsonFragment json)
    {
        json.Put("qid", Id.ToString());
        json.Put("verified", Verified);
    }
}
