/*
 * Declares plain carriers for scene requests, exits and transitions; the exit classes add no
 * members to their base.
 */
namespace Gpf
{
    public class SceneRequestParamBase
    {
        public Func<List<SceneBase>>? getCurrentAllSubScenesFunc;
    }
}

namespace Vay
{
    public class VaySceneExitParamBase : Gpf.SceneExitParamBase;

    public class UIMenuExitParamBase : VaySceneExitParamBase;

    public class SceneTransitionParam
    {
        public string callerSceneKey = "";
        public object? param;
    }
}
