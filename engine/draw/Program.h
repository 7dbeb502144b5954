#pragma once

#include "engine/system/Basics.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A shader program. Vertex shaders get "a_position" (design points of the screen), "a_color" (multiplied by
/// its alpha) and "a_texCoord", and turn positions into the screen's with the uniform "u_MVPMatrix". The one
/// texture is unit 0, so a sampler may have any name. Fragments are colours multiplied by their alpha.
///
/// "a_texLimits" holds the corners of the shown part of a sheet, for shaders that must not read beyond it.
///
/// Programs and the values of their uniforms survive a lost GL context by themselves.
class Program : public kiv::util::IPtr {
public:
    // --- Null, with the reason in the log, when the shaders cannot be read, compiled or linked
    static Ptr<Program> fromFiles(std::string vertexPath, std::string fragmentPath);
    static Ptr<Program> fromSources(std::string vertex, std::string fragment);
    ~Program() override;
    Program(const Program&) = delete;
    Program& operator=(const Program&) = delete;

    // --- The cache: programs that several users share under a key
    /// What draws everything that has no program of its own.
    static constexpr std::string_view standard = "standard";
    /// Null when nobody stored one.
    static Ptr<Program> find(std::string_view key);
    static void store(std::string_view key, Ptr<Program> program);

    /// Reads files again and links anew. On failure the program stays as it was.
    bool rebuild();

    /// For the setters; -1 when the shaders do not use it. Stays the same through every rebuild.
    int getUniformLocation(std::string_view name);
    // --- Nothing happens at location -1
    void setUniform(int location, float value);
    void setUniform(int location, Point value);
    void setUniform(int location, const float (&vector)[4]);
    void setUniform(int location, const float (&matrix)[16]); ///< column-major

    /// Makes it the current program, for drawing by hand.
    void use();

    /// Where vertex arrays of drawing by hand go.
    enum Attribute : unsigned { position, color, texCoord, texLimits };

    // --- For the renderer
    /// Makes it current, with the way from design points to where it draws.
    void use(const float (&matrix)[16]);
    /// Another one whenever a uniform or a shader changed.
    std::uint64_t getVersion() const { return version; }
    static void reloadAll();

private:
    struct Uniform {
        std::string name;
        int location; ///< GL's own
        std::vector<float> value;
    };

    Program();
    bool build();
    void setChanged();
    void setUniform(int location, const float* values, std::size_t count);
    void send(const Uniform& uniform);

    std::string vertexPath, fragmentPath, vertexSource, fragmentSource;
    unsigned name = 0;
    std::uint64_t version = 0;
    std::vector<Uniform> uniforms;
};

} // namespace engine
