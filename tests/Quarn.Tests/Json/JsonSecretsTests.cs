/*
 * Checks that JsonSecrets.Mask replaces the values of secret members with *** and leaves the other
 * text as it was. The input may be cut off, badly escaped, JSON inside a JSON string, or a URL
 * with a query.
 */
namespace Quarn.Core.JsonUtil;

public sealed class JsonSecretsTests
{
    /// <summary>
    /// Names must match as a whole, so "tokens" and "key" are kept, and so is "token" as a value. A
    /// masked value may be a whole object, whose end must not be mistaken for the brace inside its
    /// string. In nested JSON the value ends at the quote of its own escape level.
    /// </summary>
    [Theory]
    [InlineData("""{"id":1,"token":"a\"b,c\\","x":"token"}""", """{"id":1,"token":***,"x":"token"}""")]
    [InlineData("""{"sso_token" : {"k":["}",{"token":1}]}, "password":null}""", """{"sso_token" : ***, "password":***}""")]
    [InlineData("""{"data":"{\"secret\":\"a\\\"b\",\"y\":2}"}""", """{"data":"{\"secret\":***,\"y\":2}"}""")]
    [InlineData("""cut off: {"Secret":"abc, de""", """cut off: {"Secret":***""")]
    [InlineData("""{"tokens":"kept"}""", """{"tokens":"kept"}""")]
    [InlineData("""{\"token":"abc","x":1}""", """{\"token":***,"x":1}""")]
    [InlineData("""{"access_token\":"abc","refresh_token":\"def","x":1}""", """{"access_token\":***,"refresh_token":***,"x":1}""")]
    [InlineData("""{"receipt_data":"{\"orderId\":1}","product_id":"gems"}""", """{"receipt_data":***,"product_id":"gems"}""")]
    [InlineData("""{"accessToken":"a","api_key":"b","auth_token":"c","key":"d"}""", """{"accessToken":***,"api_key":***,"auth_token":***,"key":"d"}""")]
    [InlineData("GET http://a/b?client_secret=abc&x=1&token=d#e", "GET http://a/b?client_secret=***&x=1&token=***#e")]
    public void MasksTheValuesOfSecretsOnly(string text, string masked) => Assert.Equal(masked, JsonSecrets.Mask(text));
}
