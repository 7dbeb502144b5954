/*
 * Account action for a forgotten password, which takes its "Parameters" from DTOActionBaseServer.
 */
#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

class DTOActionForgotPassword : public DTOActionBaseServer {
    RECORD(DTOActionForgotPassword, DTOActionBaseServer, "Action Forgot Your Password")
};

} // namespace pagemoor
