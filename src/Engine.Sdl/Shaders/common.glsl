layout(std140) uniform Pass {
  mat4 ViewProjection;
  vec4 Eye;
  vec4 SunDirection; // toward the sun
  vec4 SunColor;
  vec4 Ambient;
  vec4 SkyTop;
  vec4 SkyHorizon;
  vec4 FogColor;     // a: whether there is fog
  vec4 Fog;          // start, end
  vec4 Screen;       // width, height of the target
  vec4 Time;         // x: seconds of game time
};

vec3 SkyAt(vec3 direction) {
  float up = clamp(direction.y, 0.0, 1.0);
  // Flat at first: an edge along the horizon would show wherever no sea covers it.
  vec3 sky = mix(SkyHorizon.rgb, SkyTop.rgb, pow(up, 0.55) * smoothstep(0.0, 0.2, up));
  float toSun = max(dot(direction, SunDirection.xyz), 0.0);
  return sky + SunColor.rgb * (0.18 * pow(toSun, 6.0) + 0.25 * pow(toSun, 60.0));
}

vec3 InFog(vec3 color, vec3 position) {
  vec3 way = position - Eye.xyz;
  float far = clamp((length(way) - Fog.x) / max(Fog.y - Fog.x, 0.001), 0.0, 1.0) * FogColor.a;
  if (far <= 0.0) return color;
  // What is farthest takes the colour of the sky behind it: the horizon has no edge.
  vec3 haze = mix(FogColor.rgb, SkyAt(normalize(vec3(way.x, 0.0, way.z))), far);
  return mix(color, haze, far * far);
}

vec3 Lit(vec3 color, vec3 normal) {
  float sun = max(dot(normal, SunDirection.xyz), 0.0);
  // Light from below is the sea's: a little cooler and weaker than the sky's.
  vec3 around = Ambient.rgb * mix(0.62, 1.0, normal.y * 0.5 + 0.5);
  return color * (around + SunColor.rgb * sun);
}
