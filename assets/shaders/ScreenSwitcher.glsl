// The stage's monitor: a page, a camera's view or a movie, chosen by two switches.
#pragma cull none
uniform sampler2D _RenderTexture;
uniform sampler2D _ScreenCameraTex;
uniform sampler2D _Texture;
uniform float _MOV_Val = 0.0;
uniform float _ScreenCameraSwitch = 0.0;

void main()
{
    vec4 picture = texture(_Texture, v_Uv);
    picture = mix(picture, texture(_ScreenCameraTex, v_Uv), _ScreenCameraSwitch);
    picture = mix(picture, texture(_RenderTexture, v_Uv), _MOV_Val);
    o_Color = vec4(picture.rgb, 1.0);
}
