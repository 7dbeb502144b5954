#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Draws the item with programs of the book's own.
class DTOActionShaders : public DTOAction {
    RECORD(DTOActionShaders, DTOAction, "Shaders")
    FIELD(std::string, VertexShader, "Vertex Shader")
    FIELD(std::string, FragmentShader, "Fragment Shader")
    ID_OF(DTOPageItem, FollowingPositionId, "Following Position Item Id")
    FIELD(std::string, Texture2, "Texture2")                   ///< without effect
    FIELD(bool, IsTexture2LocalFile, "Is Texture2 Local File") ///< without effect

public:
    /// The copy gets shader files of its own.
    void afterCopy(bool backup) override;
    void afterImport() override;

private:
    void copyShaders();
};

} // namespace pagemoor
