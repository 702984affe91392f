// Dialog boxes for connections whose connection string the user types or creates in the data-link
// dialog.
#pragma once

#include "plugins/tools/data_source_wizard/boxes/connection_box.h"

namespace orv::dbwizard {

class TzelDBConnectionBox : public TzelCustomConnectionBox {
 public:
  TzelDBConnectionBox(const TConnectionDraft& draft, const TBoxContext& context);

 private:
  std::optional<QString> PromptDataSource();
};

// A connection that also has the address at which the printer finds the database connector.
class TzelDBCConnectionBox : public TzelDBConnectionBox {
 public:
  TzelDBCConnectionBox(const TConnectionDraft& draft, const TBoxContext& context);
};

}  // namespace orv::dbwizard
