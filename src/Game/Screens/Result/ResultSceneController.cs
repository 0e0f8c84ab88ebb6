namespace Vay;

/// <summary>Shows how a live went and what it brought.</summary>
public sealed partial class ResultSceneController : VaySceneBase
{
    public override string SceneKey => SceneKeyDef.Result;

    /// <summary>The live was begun from a room with a number, to which the result leads back.</summary>
    public bool isStartInIdRoom { get; set; }

    public void SetResultScore(ResultScoreData resultScoreData) { }
}
