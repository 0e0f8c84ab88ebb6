// Everything that the engine tells a shader about the present frame and camera.
layout(std140) uniform Frame
{
    mat4 u_ViewProjection;
    mat4 u_View;
    vec4 u_Camera;      // place of the camera, w: 1 for a perspective view
    vec4 u_Time;        // seconds of game time, frame time, beat (set by the game), free
    vec4 u_SunDirection; // towards the light
    vec4 u_SunColor;
    vec4 u_SkyColor;    // light from above
    vec4 u_GroundColor; // light from below
    vec4 u_FogColor;    // w: the most that fog may cover
    vec4 u_FogRange;    // begins, 1 / length
    vec4 u_Screen;      // width, height in pixels, and one divided by them
    vec4 u_GroundFogNear;  // w: intensity
    vec4 u_GroundFogFar;
    vec4 u_GroundFogRange; // distance where it begins, 1 / length, height where it thins, 1 / height of that
    vec4 u_Bands;       // how loud the music is from bass to treble (set by the game), 0 where nothing listens
};
