// Water of single tiles: two drifting layers of waves over what it mirrors.
[fragment]
in vec3 Position;
in vec2 Uv;
uniform vec4 Color;
uniform vec4 _WaveOffset;
uniform vec4 _WorldLightDir;
uniform sampler2D Waves;
#ifdef WATER_REFLECTIVE
uniform sampler2D _ReflectionTex;
#endif
out vec4 result;

void main() {
  vec4 one = texture(Waves, Position.xz * 0.01 + _WaveOffset.xy);
  vec4 two = texture(Waves, Position.zx * 0.023 + _WaveOffset.zw);
  vec2 slope = (one.rg + two.rg - 1.0) * 0.3;
  vec3 normal = normalize(vec3(-slope.x, 1.0, -slope.y));
  vec3 view = normalize(Eye.xyz - Position);
  float away = 1.0 - max(dot(normal, view), 0.0);
  vec3 mirrored = SkyAt(reflect(-view, normal));
#ifdef WATER_REFLECTIVE
  mirrored = texture(_ReflectionTex, InPicture(gl_FragCoord.xy) + slope * 0.1).rgb;
#endif
  vec3 shown = mix(Color.rgb, mirrored, 0.1 + 0.85 * away * away * away);
  vec3 light = dot(_WorldLightDir.xyz, _WorldLightDir.xyz) > 0.0 ? -_WorldLightDir.xyz : SunDirection.xyz;
  shown += SunColor.rgb * pow(max(dot(normal, normalize(view + light)), 0.0), 120.0);
  result = vec4(InFog(shown, Position), 1.0);
}
