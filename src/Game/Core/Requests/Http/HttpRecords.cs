namespace Gpf.Net;

/// <summary>One header of a request.</summary>
public class HttpHeaderItem
{
    public string name = "";
    public string value = "";
}

public class HttpParams
{
    public string host = "";
    public string path = "";
    public List<HttpHeaderItem> headerItems = [];

    public string GetUrl() => host + path;
}

/// <summary>What came back. Nothing is judged here: a refusal and a broken line are answers like any other.</summary>
public class HttpResponse
{
    /// <summary>The HTTP status; 0 when none arrived.</summary>
    public long statusCode;

    /// <summary>The body as text.</summary>
    public string text = "";

    /// <summary>The body as it came.</summary>
    public byte[] data = [];

    public bool isTimeOut;
}
