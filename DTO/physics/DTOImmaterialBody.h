#pragma once

#include "DTO/physics/DTOBehavior.h"

namespace pagemoor {

/// A body that runs actions when the centre of an item with a "Physics Body" enters it. It does not stop the
/// other item, and does not rotate with its own item. An "Action Scale" changes its size if its shape is a
/// "Bounding Box", but "Scale" does not. Walls and the edges of the page do not run these actions.
class DTOImmaterialBody : public DTOBehavior {
    RECORD(DTOImmaterialBody, DTOBehavior, "Immaterial Body")
    ACTION_IDS(ActionsIdOnCollide, "On Collides Action Ids")
    FIELD(bool, IsPhysicsOn, "Is Physics On", true)

public:
    const char* getTypeDescription() const override { return "Immaterial Body"; }
    std::string concatActionsIdOnCollide() const { return joinIds(getActionsIdOnCollide()); }

protected:
    /// Joins ids in the form in which authoring tools enter them: "one;two".
    static std::string joinIds(const Strings& ids) {
        std::string text;
        for (const auto& id : ids) text += text.empty() ? id : ";" + id;
        return text;
    }
};

} // namespace pagemoor
