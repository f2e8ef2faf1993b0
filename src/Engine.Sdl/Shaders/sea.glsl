// The sea: long swell in the surface, short waves in its light, foam on crests and along shores.
cull off
[vertex]
layout(location = 0) in vec3 position;
layout(location = 4) in mat4 world;
uniform vec4 Shores[16]; // x, z, radius, strength
out vec3 Position;
out vec2 Slope;
out float Crest;
out float Shore;

void Swell(vec2 direction, float height, float length, float speed, vec2 at, inout float y, inout vec2 slope) {
  float k = 6.2831853 / length;
  float phase = k * dot(direction, at) + speed * Time.x;
  y += height * sin(phase);
  slope += height * k * cos(phase) * direction;
}

void main() {
  vec3 at = (world * vec4(position, 1.0)).xyz;
  float y = 0.0;
  vec2 slope = vec2(0.0);
  Swell(vec2(0.96, 0.28), 0.45, 74.0, 0.55, at.xz, y, slope);
  Swell(vec2(-0.37, 0.93), 0.3, 43.0, 0.8, at.xz, y, slope);
  Swell(vec2(0.66, -0.75), 0.16, 24.0, 1.1, at.xz, y, slope);
  float calm = clamp(1.0 - distance(at, Eye.xyz) / 900.0, 0.0, 1.0);
  Shore = 0.0;
  for (int i = 0; i < 16; i++) {
    if (Shores[i].w <= 0.0) break;
    float off = distance(at.xz, Shores[i].xy) - Shores[i].z;
    Shore = max(Shore, Shores[i].w * (1.0 - smoothstep(0.0, 34.0, off)));
  }
  at.y += y * calm * (1.0 - Shore * 0.8);
  Position = at;
  Slope = slope * calm;
  Crest = y * calm;
  gl_Position = ViewProjection * vec4(at, 1.0);
}
[fragment]
in vec3 Position;
in vec2 Slope;
in float Crest;
in float Shore;
uniform vec4 Deep;
uniform vec4 Shallow;
uniform sampler2D Waves; // slopes, height, foam
out vec4 result;

void main() {
  vec2 at = Position.xz;
  float t = Time.x;
  // Layers that bend and drift against each other never show the picture's repetition.
  vec2 bent = at + 70.0 * sin(at.yx * vec2(0.0041, 0.0029) + vec2(0.0, 1.7)) + 130.0 * sin(at.yx * vec2(0.0013, 0.0017));
  vec4 broad = texture(Waves, bent * 0.0031 + vec2(0.0021, 0.0013) * t);
  vec4 small = texture(Waves, at.yx * 0.0127 + broad.rg * 0.4 - vec2(0.0061, 0.0043) * t);
  vec4 tiny = texture(Waves, at * 0.047 + vec2(-0.011, 0.017) * t);
  vec2 ripple = (broad.rg - 0.5) * 0.5 + (small.gr - 0.5) * 0.5 + (tiny.rg - 0.5) * 0.35;
  vec3 normal = normalize(vec3(-Slope.x - ripple.x, 1.0, -Slope.y - ripple.y));
  vec3 view = normalize(Eye.xyz - Position);
  float facing = max(dot(normal, view), 0.0);
  float away = 1.0 - facing;
  float fresnel = 0.02 + 0.98 * away * away * away * away * away;
  float height = broad.b * 0.5 + small.b * 0.3 + Crest * 0.35;
  vec3 water = mix(Deep.rgb, Shallow.rgb, clamp(height * 0.75 - 0.08 + Shore * Shore * 0.8, 0.0, 1.0));
  water *= 0.6 + 0.4 * max(dot(normal, SunDirection.xyz), 0.0) + Ambient.g * 0.35;
  vec3 reflected = reflect(-view, normal);
  float up = clamp(abs(reflected.y), 0.0, 1.0);
  vec3 shown = mix(water, mix(SkyHorizon.rgb, SkyTop.rgb, sqrt(up)) * 0.9, fresnel * 0.8);
  float glint = max(dot(normal, normalize(view + SunDirection.xyz)), 0.0);
  glint *= glint; glint *= glint; glint *= glint; glint *= glint;
  glint *= glint; glint *= glint; glint *= glint;
  shown += SunColor.rgb * glint * 0.9;
  float lace = small.a * 0.5 + tiny.a * 0.5;
  float foam = smoothstep(0.42, 0.85, Crest) * smoothstep(0.5, 0.72, lace) * 0.55;
  // Two lines of breakers come in, one after the other; the beach itself is always wet with foam.
  float line = fract(Shore * 1.6 - t * 0.05);
  float breaker = smoothstep(0.0, 0.12, line) * smoothstep(0.45, 0.12, line) * step(0.12, Shore);
  float surf = max(breaker * smoothstep(0.38, 0.6, lace) * Shore, smoothstep(0.93, 1.0, Shore) * (0.25 + 0.5 * lace));
  shown = mix(shown, vec3(0.86, 0.93, 0.95) * (Ambient.rgb + SunColor.rgb * 0.55), clamp(foam + surf * 0.75, 0.0, 0.9));
  result = vec4(InFog(shown, Position), 1.0);
}
