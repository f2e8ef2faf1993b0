cull off
depth read
[vertex]
uniform mat4 Back; // clip space to directions
out vec3 Direction;

void main() {
  vec2 at = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
  vec4 far = Back * vec4(at, 1.0, 1.0);
  // Not divided by its w: where a mirror's view is cut askew, its far end lies behind the eye.
  Direction = far.xyz - Eye.xyz * far.w;
  gl_Position = vec4(at, 1.0, 1.0);
}
[fragment]
in vec3 Direction;
uniform sampler2D Waves; // foam seen from below serves as clouds
out vec4 result;

void main() {
  vec3 direction = normalize(Direction);
  vec3 sky = SkyAt(direction);
  float toSun = dot(direction, SunDirection.xyz);
  if (direction.y > 0.0) {
    // Flat layers: long banks low over the horizon, flocks higher up.
    vec2 at = direction.xz / (direction.y + 0.09);
    float thick = texture(Waves, at * vec2(0.016, 0.03) + Time.x * 0.00008).a * 0.6
                + texture(Waves, at * vec2(0.05, 0.085) + Time.x * 0.00013).a * 0.4;
    float cover = smoothstep(0.47, 0.62, thick) * smoothstep(0.0, 0.09, direction.y);
    // The low sun shines through their edges and leaves their hearts in the colour of the evening.
    float lit = (1.0 - smoothstep(0.52, 0.64, thick)) * (0.6 + 0.4 * max(toSun, 0.0));
    vec3 dark = mix(SkyTop.rgb, SkyHorizon.rgb, 0.45);
    vec3 bright = mix(SkyHorizon.rgb, SunColor.rgb, 0.6) * 1.12;
    sky = mix(sky, mix(dark, bright, lit), cover * 0.8);
  }
  float halo = max(toSun * 400.0 - 399.0, 0.0);
  sky = mix(sky, mix(SunColor.rgb, vec3(1.0, 1.0, 0.9), 0.75), max(halo * halo * 0.6, smoothstep(0.99972, 0.99978, toSun)));
  result = vec4(sky, 1.0);
}
