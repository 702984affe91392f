// The list of identifiers: each with its title above the rule of its value.
#pragma once

#include <QListWidget>

#include "plugins/tools/symbology_wizard/identifiers.h"

namespace orv::bcwizard {

class TIdentifierList : public QListWidget {
 public:
  explicit TIdentifierList(const std::vector<TIdentifier>& rows);

  // Called when the user chooses an identifier by a double-click or Return.
  std::function<void()> OnChoose;

 protected:
  void keyPressEvent(QKeyEvent* event) override;
};

}  // namespace orv::bcwizard
