// The stage's monitor with its rounded corners: a page, a camera's view or a movie, chosen by two switches.
#pragma blend alpha
#pragma cull none
uniform sampler2D _RenderTexture;
uniform sampler2D _ScreenCameraTex;
uniform sampler2D _Texture;
uniform float _MOV_Val = 0.0;
uniform float _ScreenCameraSwitch = 0.0;
uniform float _Aspect = 2.704;
uniform float _Radius = 0.1;
uniform vec4 _Frame = vec4(0.72, 0.62, 1.0, 1.0);

void main()
{
    vec4 picture = texture(_Texture, v_Uv);
    picture = mix(picture, texture(_ScreenCameraTex, v_Uv), _ScreenCameraSwitch);
    picture = mix(picture, texture(_RenderTexture, v_Uv), _MOV_Val);
    vec2 half_size = vec2(_Aspect, 1.0) * 0.5;
    vec2 corner = abs((v_Uv - 0.5) * vec2(_Aspect, 1.0)) - half_size + _Radius;
    float edge = length(max(corner, 0.0)) - _Radius;
    vec3 color = mix(picture.rgb, _Frame.rgb, smoothstep(-0.022, -0.014, edge));
    o_Color = Premultiply(vec4(color, 1.0 - smoothstep(-0.006, 0.0, edge)));
}
