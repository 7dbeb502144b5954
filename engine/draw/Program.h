#pragma once

#include "engine/system/Basics.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A shader program for OpenGL.
///
/// The vertex shader receives the attributes "a_position", "a_color", "a_texCoord" and "a_texLimits". The
/// uniform "u_MVPMatrix" converts positions from design points to clip space. "a_texLimits" contains the
/// edges of a sprite in its sprite sheet, for shaders that must not read the neighbouring sprites.
///
/// All colours are multiplied by their alpha, and the fragment shader must return such colours too. The
/// texture is always in texture unit 0, so its sampler can have any name.
///
/// After a lost GL context, programs and the values of their uniforms are restored automatically.
class Program : public kiv::util::IPtr {
public:
    // --- Creation. If a shader cannot be read, compiled or linked, these functions log the reason and return
    // null.
    static Ptr<Program> fromFiles(std::string vertexPath, std::string fragmentPath);
    static Ptr<Program> fromSources(std::string vertex, std::string fragment);
    ~Program() override;
    Program(const Program&) = delete;
    Program& operator=(const Program&) = delete;

    // --- The cache: programs that are shared under a key
    /// The key of the default program, which draws all nodes without a program of their own.
    static constexpr std::string_view defaultProgramKey = "standard";
    /// Returns null if the cache contains no program with this key.
    static Ptr<Program> find(std::string_view key);
    static void addToCache(std::string_view key, Ptr<Program> program);

    /// Reads the shader files again, and then compiles and links the program. If this fails, the old program
    /// remains in use.
    bool rebuild();

    /// Returns the location for `setUniform`, or -1 if the shaders do not use the uniform. The location stays
    /// valid when the program is rebuilt.
    int getUniformLocation(std::string_view uniformName);
    // --- Setting uniforms. The location -1 is ignored.
    void setUniform(int location, float value);
    void setUniform(int location, const float (&vector)[4]);

    /// The locations of the vertex attributes, for direct OpenGL calls.
    enum Attribute : unsigned { position, color, texCoord, texLimits };

    // --- Called by the renderer
    /// Activates the program and sets "u_MVPMatrix".
    void use(const float (&matrix)[16]);
    /// Returns a number that changes whenever a uniform or a shader changes. No two programs have the same
    /// number.
    std::uint64_t getContentVersion() const { return contentVersion; }
    static void reloadAll();

private:
    struct Uniform {
        std::string name;
        int location; ///< the location that OpenGL uses
        std::vector<float> value;
    };

    Program();
    bool build();
    void markContentChanged();
    void setUniform(int location, const float* values, std::size_t count);
    void uploadUniform(const Uniform& uniform);

    std::string vertexShaderPath, fragmentShaderPath, vertexShaderSource, fragmentShaderSource;
    unsigned glId = 0;
    std::uint64_t contentVersion = 0;
    std::vector<Uniform> uniforms;
};

} // namespace engine
