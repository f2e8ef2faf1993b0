layout(std140) uniform Pass {
  mat4 ViewProjection;
  mat4 ToShadow;       // all 0 without shadows
  vec4 Eye;
  vec4 SunDirection; // toward the sun
  vec4 SunColor;
  vec4 Ambient;
  vec4 SkyTop;
  vec4 SkyHorizon;
  vec4 FogColor;     // a: whether there is fog
  vec4 Fog;          // start, end
  vec4 Screen;       // width, height of the target; 1 when its top row comes first, as pictures have it
  vec4 Time;         // x: seconds of game time
};

// Where a pixel lies in pictures that a camera with the same view has drawn.
vec2 InPicture(vec2 pixel) {
  vec2 share = pixel / Screen.xy;
  return vec2(share.x, mix(1.0 - share.y, share.y, Screen.z));
}

// The sky with the glow around the sun; how near the sun is goes from 0 to 1. Powers by hand: every pixel comes here.
vec3 Glowing(vec3 sky, float toSun) {
  float wide = toSun * toSun; wide *= wide; wide *= wide;
  float close = wide * wide; close *= close; close *= close;
  // Mixed instead of added: what is brighter than the screen can show turns yellow.
  return mix(sky, SunColor.rgb * 0.7 + 0.3, 0.35 * wide + 0.6 * close);
}

vec3 SkyAt(vec3 direction) {
  float up = clamp(direction.y, 0.0, 1.0);
  // Flat at first: an edge along the horizon would show wherever no sea covers it.
  vec3 sky = mix(SkyHorizon.rgb, SkyTop.rgb, sqrt(up) * smoothstep(0.0, 0.14, up));
  return Glowing(sky, max(dot(direction, SunDirection.xyz), 0.0));
}

// The air before a place that lies this way from the eye, and so far: its colour, and how much it covers.
vec4 HazeAt(vec3 way, float distance) {
  float far = clamp((distance - Fog.x) / max(Fog.y - Fog.x, 0.001), 0.0, 1.0) * FogColor.a;
  // What is farthest takes the colour of the sky behind it: the horizon has no edge.
  float toSun = max(dot(way.xz, SunDirection.xz) / max(distance, 0.001), 0.0);
  return vec4(mix(FogColor.rgb, Glowing(SkyHorizon.rgb, toSun), far), far * far);
}

vec3 InFog(vec3 color, vec3 position) {
  vec3 way = position - Eye.xyz;
  vec4 haze = HazeAt(way, length(way));
  return mix(color, haze.rgb, haze.a);
}

uniform sampler2DShadow Shadows;

// How much of the sun reaches a place on the map of shadows, from 0 to 1. Toward its edge they fade.
float SunIn(vec3 at) {
  vec2 off = abs(at.xy - 0.5);
  return max(texture(Shadows, at), clamp((max(off.x, off.y) - 0.42) * 12.5, 0.0, 1.0));
}

float SunAt(vec3 position) { return SunIn((ToShadow * vec4(position, 1.0)).xyz); }

vec3 Lit(vec3 color, vec3 normal, vec3 position) {
  float sun = dot(normal, SunDirection.xyz);
  // Ground that the low sun only grazes is still bright to the eye.
  // Shadows are asked for a little off the surface, or it shades itself in teeth.
  float off = 0.0015 / max(length(vec3(ToShadow[0].x, ToShadow[1].x, ToShadow[2].x)), 1e-6);
  sun = sun > 0.0 ? sun * (1.8 - 0.8 * sun) * SunAt(position + normal * off) : 0.0;
  // Light from below is the sea's: a little cooler and weaker than the sky's.
  vec3 around = Ambient.rgb * mix(0.62, 1.0, normal.y * 0.5 + 0.5);
  return color * (around + SunColor.rgb * sun);
}
