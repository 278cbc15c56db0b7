#pragma once
#include "engine/Ref.h"

namespace engine {

// A program of the graphics chip. Attributes: a_position 0, a_color 1, a_texCoord 2; sampler u_texture; matrix
// u_matrix.
class Shader : public Ref {
  public:
    static constexpr const char* Normal = "ShaderPositionTextureColor";
    static constexpr const char* Several = "ShaderPositionTexturesColor";  // as Normal, from several textures
    static constexpr const char* Gray = "ShaderPositionTextureGray";
    static constexpr const char* Solid = "ShaderPositionColor";
    static constexpr const char* AlphaTest = "ShaderPositionTextureColorAlphaTest";  // u_threshold.x: hides up to it

    // An empty vertex source takes the normal one. Null when it does not build; the log says why.
    static Shader* create(const char* vertexSource, const char* fragmentSource);
    ~Shader() override;
    void setUniform(const char* name, float x, float y, float z);
    u32 id() const { return m_id; }

  private:
    friend class Renderer;
    u32 m_id = 0;
    int m_matrix = -1;
};

class ShaderCache {
  public:
    static ShaderCache* instance();
    Shader* get(const std::string& name);  // null when unknown
    void add(const std::string& name, Shader* shader);

  private:
    std::map<std::string, Ptr<Shader>> m_shaders;
};

}  // namespace engine
