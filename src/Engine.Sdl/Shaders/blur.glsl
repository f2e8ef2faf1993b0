// Blurs a picture: step 0 makes it smaller, step 1 blurs along the rows, step 2 along the columns.
cull off
depth off
[fragment]
in vec2 Uv;
uniform sampler2D MainTexture;
uniform vec4 _DownSampleValue; // x: how far the samples lie apart, in pixels
out vec4 result;

void main() {
  vec2 pixel = max(_DownSampleValue.x, 0.5) / vec2(textureSize(MainTexture, 0));
#if STEP == 0
  result = 0.25 * (texture(MainTexture, Uv + pixel * vec2(0.5, 0.5)) + texture(MainTexture, Uv - pixel * vec2(0.5, 0.5))
                 + texture(MainTexture, Uv + pixel * vec2(0.5, -0.5)) + texture(MainTexture, Uv - pixel * vec2(0.5, -0.5)));
#else
  vec2 along = pixel * (STEP == 1 ? vec2(1.0, 0.0) : vec2(0.0, 1.0));
  result = texture(MainTexture, Uv) * 0.324
         + (texture(MainTexture, Uv + along) + texture(MainTexture, Uv - along)) * 0.232
         + (texture(MainTexture, Uv + along * 2.0) + texture(MainTexture, Uv - along * 2.0)) * 0.0855
         + (texture(MainTexture, Uv + along * 3.0) + texture(MainTexture, Uv - along * 3.0)) * 0.0205;
#endif
}
