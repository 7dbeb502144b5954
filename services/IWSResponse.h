#pragma once

#include <memory>
#include <string>

namespace pagemoor {

/// Who waits for an answer of the store. It may be gone by then, so services keep only the handle.
class IWSResponse {
public:
    virtual ~IWSResponse() = default;
    IWSResponse() = default;
    IWSResponse(const IWSResponse&) = delete;
    IWSResponse& operator=(const IWSResponse&) = delete;

    virtual void onSuccess() = 0;
    virtual void onSuccess(const std::string& /*text*/) {}
    virtual void onFailure(const std::string& title, const std::string& message) = 0;

    /// Leads nowhere once this is gone.
    std::weak_ptr<IWSResponse> getHandle() const { return self; }

private:
    std::shared_ptr<IWSResponse> self{this, [](IWSResponse*) {}};
};

} // namespace pagemoor
