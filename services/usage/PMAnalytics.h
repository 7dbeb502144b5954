#pragma once

#include "services/catalogue/PMRequestController.h"

namespace pagemoor {

/// Counts on which days the app is used and what it earns, and reports that to the app's server. A record
/// holds dates and numbers, nothing about the reader. It is kept, also when the app ends, until the server
/// says that it has it.
class PMAnalytics : public PMRequestListener {
public:
    static PMAnalytics& sharedInstance();

    // --- What is counted. Dates are texts of `PMDateTime`; without one it is now.
    /// A start of the app. Only the first of a day counts.
    void addNewSession();
    void addNewSession(const std::string& date);
    void addRevenue(float amount);
    void addRevenue(float amount, const std::string& date);
    /// Counts every app once, as a revenue of nothing.
    void addDownload(const std::string& app);

    // --- Reports
    /// Sends what the server does not have yet, unless it has still to answer the last report.
    void synchronize();
    /// Waits for no answer.
    void forceSynchronize();
    /// Makes up the records of some months, and sends them.
    void createRandomTestCaseScenario();

    // --- Answers of the server, with the id of a record
    void successfullySentUserRevenueData(const std::string& id);
    void successfullySentUserUsageData(const std::string& id);
    void onErrorContactingServer(const std::string& id);

    // --- What the app itself costs in the store is earned with its installation.
    void onPriceSuccesfullyRequestedFromStore(const std::string& sku, float price) override;
    void onProductRequestFromStoreNotFound(const std::string& sku) override;

private:
    PMAnalytics() = default;
    void countInstallation(const std::string& sku, float price);
};

} // namespace pagemoor
