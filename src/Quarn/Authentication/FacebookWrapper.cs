namespace Quarn.Authentication;

/// <summary>The social network, of which this program has no part: nobody is ever signed in there.</summary>
public class FacebookWrapper
{
    public bool IsInitialized => false;

    public bool IsLoggedIn => false;
}
