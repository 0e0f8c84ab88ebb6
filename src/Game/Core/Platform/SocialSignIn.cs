namespace Vay;

/// <summary>What a social network's sign-in returns. Not a record, so that no log prints the secret.</summary>
public sealed class SocialSignIn(string accessToken, string secret)
{
    public string AccessToken => accessToken;
    public string Secret => secret;
}

public sealed record SocialSignInError(int Code, string Message);
