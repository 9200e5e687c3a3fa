namespace Quarn.Core.JsonUtil;

public sealed class JsonSecretsTests
{
    [Theory]
    [InlineData("""{"id":1,"token":"a\"b,c\\","x":"token"}""", """{"id":1,"token":***,"x":"token"}""")]
    [InlineData("""{"sso_token" : {"k":["}",{"token":1}]}, "password":null}""", """{"sso_token" : ***, "password":***}""")]
    [InlineData("""{"data":"{\"secret\":\"a\\\"b\",\"y\":2}"}""", """{"data":"{\"secret\":***,\"y\":2}"}""")]
    [InlineData("""cut off: {"Secret":"abc, de""", """cut off: {"Secret":***""")]
    [InlineData("""{"tokens":"kept"}""", """{"tokens":"kept"}""")]
    public void MasksTheValuesOfSecretMembersOnly(string text, string masked) => Assert.Equal(masked, JsonSecrets.Mask(text));
}
