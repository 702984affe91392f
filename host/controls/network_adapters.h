// The computer's network adapters, as dialogs list them.
#pragma once

#include <vector>

#include "common/computer/identification.h"

namespace orv {

struct TNetworkAdapter {
  QString MacAddress;
  QString IPAddress;  // may be empty
};

// Sorts the MAC and the IP addresses, and pairs them by their index.
inline std::vector<TNetworkAdapter> NetworkAdapters(const TzelIdentification& computer) {
  QStringList macAddresses = computer.GetMacAddresses();
  QStringList ipAddresses = computer.GetIpAddresses();
  for (QStringList* const addresses : {&macAddresses, &ipAddresses}) {
    addresses->sort();
    addresses->removeDuplicates();
  }
  std::vector<TNetworkAdapter> adapters;
  for (const QString& mac : macAddresses)
    adapters.push_back({mac, ipAddresses.value(std::ssize(adapters))});
  return adapters;
}

}  // namespace orv
