/*
 * Connects the trial controls of the debug panel to their handlers. WireNetworkTests, called from
 * OnFirstFrame, subscribes the buttons through the shared OnClick and the two text fields through
 * their Changed lists. Every control comes optionally from the scene, so a missing one is skipped.
 * The handlers send nothing themselves: they show a test object for a while, start a cut-in or
 * keep a field's text.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

// The panel's buttons and fields for network trials.
public sealed partial class IngameDebugManager
{
    [FromScene(Optional = true)] private SceneObject? _testObj;
    [FromScene(Optional = true)] private SceneObject? _testSkillObj;
    [FromScene(Optional = true)] private UIButton? _netTestButton;
    [FromScene(Optional = true)] private UIButton? _packetScoreButton;
    [FromScene(Optional = true)] private UIButton? _packetSkillButton;
    [FromScene(Optional = true)] private UIButton? _packetFeverButton;
    [FromScene(Optional = true)] private TextField? _inputIP;
    [FromScene(Optional = true)] private TextField? _inputPort;

    public void TestSkillAction() => TestSkillObjDisable();

    public void TestSkillObjDisable() => _testSkillObj?.SetActive(false);

    private static void OnPacketScoreButtonClicked() { }

    private static void OnPacketFeverButtonClicked() { }

    private static void WriteBack(TextField field, string text)
    {
        // Empty text writes nothing. Text that the field already has is not assigned again, so an
        // assignment that raises Changed once more would end here.
        if (text.Length > 0 && field.Text != text)
        {
            field.Text = text;
        }
    }

    private void WireNetworkTests()
    {
        OnClick(_netTestButton, OnNetTestButtonClicked);
        OnClick(_packetScoreButton, OnPacketScoreButtonClicked);
        OnClick(_packetSkillButton, OnPacketSkillButtonClicked);
        OnClick(_packetFeverButton, OnPacketFeverButtonClicked);
        _inputIP?.Changed.Add(IPDebugOnValueChanged);
        _inputPort?.Changed.Add(PortDebugOnValueChanged);
    }

    private void OnNetTestButtonClicked()
    {
        // The pattern fails for a missing object and for one that is already shown, so further
        // clicks in the meantime start no second timer.
        if (_testObj is { ActiveSelf: false })
        {
            _testObj.SetActive(true);
            After(1, DisableObj);
        }
    }

    private void DisableObj() => _testObj?.SetActive(false);

    private void OnPacketSkillButtonClicked()
    {
        // Without a network the click does nothing.
        if (ZrnNetworkManager.Instance.IsNetwork)
        {
            _uiController.PlaySkillCutIn(0);
        }
    }

    /// <summary>
    /// The field cannot be null here, since this handler is only added through that field's own
    /// Changed.
    /// </summary>
    private void IPDebugOnValueChanged(string text) => WriteBack(_inputIP!, text);

    private void PortDebugOnValueChanged(string text) => WriteBack(_inputPort!, text);
}
