namespace Vay;

/// <summary>Image names may lead to a picture inside an atlas: "Icons:Star".</summary>
public static class AddressableNameParser
{
    public static ResultImage ParseImage(string name)
    {
        var at = name.IndexOf(':');
        return at <= 0 ? new ResultImage { name = name } : new ResultImage { name = name[(at + 1)..], isAtlas = true, atlasName = name[..at] };
    }

    public class ResultImage
    {
        public string name = "";
        public bool isAtlas;
        public string atlasName = "";
    }
}
