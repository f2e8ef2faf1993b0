// Solid things under the sun: ships, buildings, land.
[fragment]
in vec3 Position;
in vec3 Normal;
in vec2 Uv;
in vec4 VertexColor;
uniform vec4 Color;
uniform vec4 Emission;
#ifdef TEXTURED
uniform sampler2D MainTexture;
#endif
#ifdef LIGHTMAP
uniform sampler2D LightMap;
uniform vec4 LightMapPlace;
#endif
out vec4 result;

void main() {
  vec4 base = VertexColor * Color;
#ifdef TEXTURED
  base *= texture(MainTexture, Uv);
#endif
  vec3 normal = normalize(Normal);
  vec3 shown = Lit(base.rgb, normal, Position);
#ifdef LIGHTMAP
  shown *= texture(LightMap, Uv * LightMapPlace.xy + LightMapPlace.zw).rgb;
#endif
  vec3 view = normalize(Eye.xyz - Position);
  float rim = 1.0 - max(dot(normal, view), 0.0);
  rim *= rim; rim *= rim;
  shown += SkyHorizon.rgb * rim * 0.12 + base.rgb * Emission.rgb;
  // Lamps and windows shine by themselves; their vertices take less light.
  shown = mix(base.rgb * 1.2, shown, VertexColor.a);
  result = vec4(InFog(shown, Position), 1.0);
}
