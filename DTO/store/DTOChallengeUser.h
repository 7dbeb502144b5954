#pragma once

#include "DTO/store/DTOWSItem.h"

namespace pagemoor {

/// A list of other players whom the reader could challenge. The program does not support challenges.
///
/// Compatibility: existing books contain items of this class. They behave like a plain container, and their
/// own keys have no effect.
class DTOChallengeUser : public DTOWSItem {
    RECORD(DTOChallengeUser, DTOWSItem, "Challenge User")
    OWNED(DTOPMScrollContainer, ScrollArea, "Scroll Area")
    OWNED(DTOChallengeUserItem, ChallengeUserItemTemplate, "Challenge User Item")
    FIELD(std::string, VariableToSetSelectedUser, "Variable To Set Selected User")
    FIELD(std::string, ActionOnUserSelected, "Action On User Selected")
    FIELD(bool, RetrieveChallengeList, "Retrieve Challenge List")
};

} // namespace pagemoor
