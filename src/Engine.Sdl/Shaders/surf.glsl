// Shallow water along a shore: it clears toward the beach, and lines of foam run in. The mesh is 1 high at the beach and
// 0 where the open sea begins; in the world it lies flat, a little above the water.
blend alpha
cull off
depth read
[vertex]
layout(location = 0) in vec3 position;
layout(location = 4) in mat4 world;
out vec3 Position;
out float Near;

void main() {
  Near = position.y;
  Position = (world * vec4(position.x, 0.0, position.z, 1.0)).xyz;
  Position.y = 0.3 + 0.3 * Near;
  gl_Position = ViewProjection * vec4(Position, 1.0);
}
[fragment]
in vec3 Position;
in float Near;
uniform sampler2D Waves;
out vec4 result;

void main() {
  vec2 at = Position.xz;
  float t = Time.x;
  vec4 small = texture(Waves, at * 0.019 + vec2(0.006, -0.004) * t);
  vec4 tiny = texture(Waves, at.yx * 0.053 + vec2(-0.007, 0.009) * t);
  float lace = small.a * 0.5 + tiny.a * 0.5;
  float shore = clamp(Near + (small.b - 0.5) * 0.25, 0.0, 1.0);
  vec3 light = Ambient.rgb + SunColor.rgb * 0.5 * SunAt(Position);
  // Two lines of breakers, thin and broken far out, wide near the beach; the beach itself is always wet with foam.
  float line = fract(shore * 2.2 - t * 0.07);
  float breaker = smoothstep(0.55, 0.8, line) * (1.0 - smoothstep(0.93, 1.0, line)) * smoothstep(0.1, 0.5, shore);
  float foam = breaker * smoothstep(0.36, 0.56, lace) * 0.85;
  foam = max(foam, smoothstep(0.86, 0.97, shore + (lace - 0.5) * 0.2) * 0.8);
  vec3 water = vec3(0.16, 0.52, 0.53) * (0.7 + 0.6 * small.b) * light;
  vec3 shown = mix(water, vec3(0.9, 0.95, 0.95) * light, foam);
  float cover = max(foam, smoothstep(0.0, 0.8, Near) * 0.62);
  result = vec4(InFog(shown, Position), cover);
}
