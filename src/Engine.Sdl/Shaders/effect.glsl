// Smoke and fire, spray, trails and lines. The normal's x says how much a thing shines by itself, its z how much
// it only brightens what is behind it instead of covering it. Below the height in its y it fades into the water.
blend mixed
cull off
depth read
[fragment]
in vec3 Position;
in vec3 Normal;
in vec2 Uv;
in vec4 VertexColor;
uniform vec4 Color;
uniform sampler2D MainTexture;
out vec4 result;

void main() {
  vec4 base = VertexColor * Color * texture(MainTexture, Uv);
  if (Normal.y > 0.0) base.a *= smoothstep(0.0, 1.0, Position.y / Normal.y);
  // Smoke scatters light from everywhere, most of it the sky's: grey alone would look brown over the sea.
  const vec3 even = vec3(0.3333);
  float strength = dot(Ambient.rgb + SunColor.rgb * 0.75, even);
  vec3 light = strength * mix(vec3(1.0), SkyHorizon.rgb / dot(SkyHorizon.rgb, even), 0.7);
  vec3 lit = InFog(base.rgb * light, Position);
  vec3 own = InFog(base.rgb, Position) - InFog(vec3(0.0), Position) * Normal.z;
  result = vec4(mix(lit, own, Normal.x) * base.a, base.a * (1.0 - Normal.z));
}
