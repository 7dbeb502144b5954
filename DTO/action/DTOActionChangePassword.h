/*
 * Changes the password of the reader's account, using only keys inherited from
 * DTOActionBaseServer.
 */
#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

class DTOActionChangePassword : public DTOActionBaseServer {
    RECORD(DTOActionChangePassword, DTOActionBaseServer, "Change Password")
};

} // namespace pagemoor
