#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Draws the item with shaders that are part of the book.
class DTOActionShaders : public DTOAction {
    RECORD(DTOActionShaders, DTOAction, "Shaders")
    FIELD(std::string, VertexShader, "Vertex Shader")
    FIELD(std::string, FragmentShader, "Fragment Shader")
    /// The id of an item whose position is passed to the shaders.
    ID_OF(DTOPageItem, FollowingPositionId, "Following Position Item Id")
    FIELD(std::string, Texture2, "Texture2")                   ///< without effect
    FIELD(bool, IsTexture2LocalFile, "Is Texture2 Local File") ///< without effect

public:
    /// Copies the shader files too, so that each copy of the action has its own files.
    void afterCopy(bool backup) override;
    void afterImport() override;

private:
    void copyShaderFiles();
};

} // namespace pagemoor
