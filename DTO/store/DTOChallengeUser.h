#pragma once

#include "DTO/store/DTOWSItem.h"

namespace pagemoor {

/// Kept for books that have it: what it adds to its base is without effect.
class DTOChallengeUser : public DTOWSItem {
    RECORD(DTOChallengeUser, DTOWSItem, "Challenge User")
    OWNED(DTOPMScrollContainer, ScrollArea, "Scroll Area")
    OWNED(DTOChallengeUserItem, ChallengeUserItemTemplate, "Challenge User Item")
    FIELD(std::string, VariableToSetSelectedUser, "Variable To Set Selected User")
    FIELD(std::string, ActionOnUserSelected, "Action On User Selected")
    FIELD(bool, RetrieveChallengeList, "Retrieve Challenge List")
};

} // namespace pagemoor
