using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Identity;

/// <summary>By which ways the identity service wants a person to prove once more who it is. Those that it doesn't offer are null.</summary>
public sealed record SecurityChallengeInfo : IdentityRecord<SecurityChallengeInfo>
{
    public Option? FaceboookId { get; set; }

    /// <summary>Its id is the address.</summary>
    public Option? EmailAuthId { get; set; }

    public Option? EmailPasswordId { get; set; }

    /// <summary>Its label is the page's address.</summary>
    public Option? Captcha { get; set; }

    /// <summary>Reads the detail of the service's refusal.</summary>
    public static SecurityChallengeInfo? ParseUnwrapping(JsonReader? reader)
    {
        if (reader is null || !reader.ReadObjectStart())
        {
            return null;
        }

        SecurityChallengeInfo? info = null;
        while (reader.ReadKey() is { } key)
        {
            if (key == "security_challenge_options")
            {
                info = Parse(reader);
            }
            else
            {
                IdentityJson.Skip(key.ToString(), reader, "SecurityChallengeInfo wrapper");
            }
        }

        return info;
    }

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "facebook":
                FaceboookId = Option.Parse(reader);
                return true;
            case "email_authcode":
                EmailAuthId = Option.Parse(reader);
                return true;
            case "email_password":
                EmailPasswordId = Option.Parse(reader);
                return true;
            case "captcha":
                Captcha = Option.Parse(reader);
                return true;
            default:
                return false;
        }
    }

    protected override void WriteMembers(JsonFragment json)
    {
        json.PutIfSet("facebook", FaceboookId);
        json.PutIfSet("email_authcode", EmailAuthId);
        json.PutIfSet("email_password", EmailPasswordId);
        json.PutIfSet("captcha", Captcha);
    }

    public sealed record Option : IdentityRecord<Option>
    {
        public Option()
        {
        }

        public Option(string? id, string? label) => (Id, Label) = (id, label);

        public string? Id { get; private set; }

        public string? Label { get; private set; }

        protected override string LogName => "SecurityChallengeInfo.Option";

        protected override bool ReadMember(string key, JsonReader reader)
        {
            switch (key)
            {
                case "id":
                    Id = reader.ReadString()?.ToString() ?? Id;
                    return true;
                case "label":
                    Label = reader.ReadString()?.ToString() ?? Label;
                    return true;
                default:
                    return false;
            }
        }

        protected override void WriteMembers(JsonFragment json)
        {
            json.PutIfSet("id", Id);
            json.PutIfSet("label", Label);
        }
    }
}
