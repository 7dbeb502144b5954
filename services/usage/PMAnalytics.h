#pragma once

#include "services/catalogue/PMRequestController.h"

namespace pagemoor {

/// Records on which days the app is used and what the reader buys, and sends these records to the app's
/// server. Records contain dates and numbers, but no personal data. A record is stored until the server has
/// confirmed it.
class PMAnalytics : public PMRequestListener {
public:
    static PMAnalytics& sharedInstance();

    // --- Recording. Dates are texts in the format of `PMDateTime`. The default is the current time.
    /// Records a start of the app. Only the first start on each day is recorded.
    void addNewSession();
    void addNewSession(const std::string& date);
    void addRevenue(float amount);
    void addRevenue(float amount, const std::string& date);
    /// Records the installation of an app as a purchase with the price 0. Each app is recorded once.
    void addDownload(const std::string& app);

    // --- Sending
    /// Sends all records that the server has not confirmed. Does nothing if the previous call was less than
    /// five minutes ago and the server still has to respond to it.
    void synchronize();
    /// Sends the records even if the server has not responded yet.
    void forceSynchronize();
    /// Creates random records for several months, and sends them. This is only used for tests.
    void createRandomTestCaseScenario();

    // --- Called when a record was sent, or could not be sent. `id` is the id of the record.
    void successfullySentUserRevenueData(const std::string& id);
    void successfullySentUserUsageData(const std::string& id);
    void onErrorContactingServer(const std::string& id);

    // --- Called when the store has responded to a request for a price. The first price of this app is
    // recorded as revenue, because the reader paid this price to install the app
    void onPriceSuccesfullyRequestedFromStore(const std::string& sku, float price) override;
    void onProductRequestFromStoreNotFound(const std::string& sku) override;

private:
    PMAnalytics() = default;
    void recordInstallation(const std::string& sku, float price);
};

} // namespace pagemoor
