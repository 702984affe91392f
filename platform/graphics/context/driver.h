// A loaded printer driver with its function table.
#pragma once

#include <algorithm>
#include <span>

#include "platform/graphics/driver_interface.h"

namespace platform {

// The first Driver object for an entry point enables the driver, and the last one disables it. Any
// thread may create and destroy these objects.
class Driver {
 public:
  // The object is empty and the last error is set if the driver refuses.
  explicit Driver(EnableDriverFunction entry);
  Driver(const Driver&) = delete;
  Driver& operator=(const Driver&) = delete;
  ~Driver();

  explicit operator bool() const { return !FTable.empty(); }

  // Returns null if the driver does not have this function.
  template <typename Signature>
  Signature* operator[](EntryIndex<Signature> index) const {
    const auto row = std::ranges::find(FTable, index.Number, &DRVFN::iFunc);
    return row == FTable.end() ? nullptr : reinterpret_cast<Signature*>(row->pfn);
  }

  // Returns whether the driver has all functions that are required for printing a page.
  bool IsComplete() const;

 private:
  const EnableDriverFunction FEntry;
  std::span<const DRVFN> FTable;
};

// Finds the entry point of the library that the printer's driver names. Null, with the last error
// set, on failure.
EnableDriverFunction LoadDriverOf(Handle printer);

}  // namespace platform
