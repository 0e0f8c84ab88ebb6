// The main monitor's page, singer or video, chosen by two switches.
#pragma include MonitorFrame
#pragma include MonitorSheet
#pragma variant _MOV_Val _ScreenCameraSwitch
uniform sampler2D _RenderTexture;
uniform sampler2D _ScreenCameraTex;
uniform sampler2D _Texture;
uniform int _MOV_Val = 0;
uniform int _ScreenCameraSwitch = 0;

// The song's emblem stands on either side, as the singer covers the middle.
vec3 Singer()
{
    vec2 p = Centered();
    vec4 singer = texture(_ScreenCameraTex, v_Uv);
    return Over(Sheet(vec2(abs(p.x) - 0.86, p.y), 1.15), vec4(singer.rgb * 0.88, singer.a));
}

void main()
{
    if (_MOV_Val == 1) { Finish(texture(_RenderTexture, v_Uv).rgb); }
    else if (_ScreenCameraSwitch == 1) { Finish(Singer()); }
    else { Finish(texture(_Texture, v_Uv).rgb); }
}
