#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A container that was once filled by a web service.
///
/// Compatibility: existing books contain items of this class. They behave like a plain container, and their
/// own keys have no effect.
class DTOWSItem : public DTOPageItemContainer {
    RECORD(DTOWSItem, DTOPageItemContainer, "WS Item")
    FIELD(std::string, ActionOnRequestToServer, "On request to server")
    FIELD(std::string, OnErrorGettingResponseFromServer, "On Error getting Response from Server")
    FIELD(std::string, OnSuccessGettingResponseFromServer, "On Success getting Response from Server")
    FIELD(std::string, ActionOnUserNotAuthenticated, "On User not Authenticated")
    FIELD(std::string, ActionOnUserAuthenticated, "On User Authenticated")
};

} // namespace pagemoor
