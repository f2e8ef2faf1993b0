// Smoke and fire, spray, trails and lines. The normal's x says how much a thing shines by itself, its z how much
// it only brightens what is behind it instead of covering it. Below the height in its y it fades into the water.
blend mixed
cull off
depth read
[vertex]
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 color;
layout(location = 4) in mat4 world;
layout(location = 8) in vec4 tint;
uniform vec4 Tiling;
uniform vec4 Color;
out vec4 Place; // in the picture; how far out of the water; how much it covers
out vec4 Tone;
out vec3 Air;

// They lie over each other in many layers, so all that can be is worked out here.
void main() {
  vec4 at = world * vec4(position, 1.0);
  gl_Position = ViewProjection * at;
  // Smoke scatters light from everywhere, most of it the sky's: grey alone would look brown over the sea.
  const vec3 even = vec3(0.3333);
  float strength = dot(Ambient.rgb + SunColor.rgb * 0.75, even);
  vec3 light = strength * mix(vec3(1.0), SkyHorizon.rgb / dot(SkyHorizon.rgb, even), 0.7);
  vec3 way = at.xyz - Eye.xyz;
  vec4 haze = HazeAt(way, length(way));
  vec4 base = color * tint * Color;
  Tone = vec4(base.rgb * mix(light, vec3(1.0), normal.x) * (1.0 - haze.a), base.a);
  Air = haze.rgb * haze.a * (1.0 - normal.x * normal.z);
  Place = vec4(uv * Tiling.xy + Tiling.zw, normal.y > 0.0 ? at.y / normal.y : 1.0, 1.0 - normal.z);
}
[fragment]
in vec4 Place;
in vec4 Tone;
in vec3 Air;
uniform sampler2D MainTexture;
out vec4 result;

void main() {
  vec4 shape = texture(MainTexture, Place.xy);
  float dry = clamp(Place.z, 0.0, 1.0);
  float alpha = Tone.a * shape.a * dry * dry * (3.0 - 2.0 * dry);
  result = vec4(shape.rgb * Tone.rgb + Air, Place.w) * alpha;
}
