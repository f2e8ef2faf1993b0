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
  Swell(vec2(0.96, 0.28), 0.16, 23.0, 0.9, at.xz, y, slope);
  Swell(vec2(-0.37, 0.93), 0.1, 13.0, 1.2, at.xz, y, slope);
  Swell(vec2(0.66, -0.75), 0.05, 7.0, 1.7, at.xz, y, slope);
  float calm = clamp(1.0 - distance(at, Eye.xyz) / 420.0, 0.0, 1.0);
  Shore = 0.0;
  for (int i = 0; i < 16; i++) {
    if (Shores[i].w <= 0.0) break;
    float off = distance(at.xz, Shores[i].xy) - Shores[i].z;
    Shore = max(Shore, Shores[i].w * (1.0 - smoothstep(0.0, 9.0, abs(off))));
  }
  at.y += y * calm;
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
out vec4 result;

float Hash(vec2 p) { return fract(sin(dot(p, vec2(127.1, 311.7))) * 43758.5453); }

float Noise(vec2 p) {
  vec2 i = floor(p), f = fract(p);
  f = f * f * (3.0 - 2.0 * f);
  return mix(mix(Hash(i), Hash(i + vec2(1, 0)), f.x), mix(Hash(i + vec2(0, 1)), Hash(i + vec2(1, 1)), f.x), f.y);
}

void main() {
  float far = distance(Position, Eye.xyz);
  float near = clamp(1.0 - far / 260.0, 0.0, 1.0);
  float close = near * near * near;
  vec2 at = Position.xz;
  float t = Time.x;
  // Two layers of ripples that drift against each other never show a pattern.
  vec2 bend = vec2(Noise(at * 0.23 + t * 0.11), Noise(at * 0.21 - t * 0.09)) * 3.0;
  vec2 ripple = vec2(sin(at.x * 0.8 + at.y * 0.4 + bend.x + t * 1.4), cos(at.y * 0.9 - at.x * 0.5 + bend.y + t * 1.2)) * 0.06 * near
              + vec2(cos(at.x * 2.6 - at.y * 1.7 + bend.y + t * 2.4), sin(at.y * 2.9 + at.x * 1.3 + bend.x - t * 2.1)) * 0.06 * close;
  float patches = Noise(at * 0.05 + t * 0.02);
  vec3 normal = normalize(vec3(-Slope.x - ripple.x * (0.5 + patches), 1.0, -Slope.y - ripple.y * (0.5 + patches)));
  vec3 view = normalize(Eye.xyz - Position);
  float fresnel = 0.03 + 0.97 * pow(1.0 - max(dot(normal, view), 0.0), 5.0);
  vec3 water = mix(Deep.rgb, Shallow.rgb, clamp(0.35 + Crest * 1.2 + patches * 0.25 + Shore * 0.9, 0.0, 1.0));
  water *= 0.55 + 0.45 * max(dot(normal, SunDirection.xyz), 0.0) + Ambient.g * 0.35;
  vec3 reflected = reflect(-view, normal);
  reflected.y = abs(reflected.y);
  vec3 shown = mix(water, SkyAt(reflected) * 0.92, fresnel * 0.85);
  vec3 halfway = normalize(view + SunDirection.xyz);
  shown += SunColor.rgb * pow(max(dot(normal, halfway), 0.0), 220.0) * 1.6 * (0.35 + 0.65 * near);
  float lace = Noise(at * 0.9 + vec2(t * 0.25, -t * 0.2)) * 0.6 + Noise(at * 2.3 - t * 0.3) * 0.4;
  float foam = smoothstep(0.17, 0.31, Crest) * smoothstep(0.55, 0.75, lace) * near * 0.5;
  float surf = Shore * smoothstep(0.42, 0.62, lace + 0.22 * sin(Shore * 14.0 - t * 1.3));
  shown = mix(shown, vec3(0.86, 0.93, 0.95) * (Ambient.rgb + SunColor.rgb * 0.6), clamp(foam + surf * 0.8, 0.0, 0.9));
  result = vec4(InFog(shown, Position), 1.0);
}
