// The main monitor's page, camera view or video, chosen by two switches.
#pragma include MonitorFrame
#pragma variant _MOV_Val _ScreenCameraSwitch
uniform sampler2D _RenderTexture;
uniform sampler2D _ScreenCameraTex;
uniform sampler2D _Texture;
uniform int _MOV_Val = 0;
uniform int _ScreenCameraSwitch = 0;

void main()
{
    if (_MOV_Val == 1) { Finish(texture(_RenderTexture, v_Uv).rgb); }
    else if (_ScreenCameraSwitch == 1) { Finish(texture(_ScreenCameraTex, v_Uv).rgb); }
    else { Finish(texture(_Texture, v_Uv).rgb); }
}
