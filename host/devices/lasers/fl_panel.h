// A fibre laser's port: the computer's network adapter, and the controller that a search finds on
// its network.
#pragma once

#include "host/devices/lasers/node_search.h"
#include "host/devices/ports/port_panel.h"

class QLabel;
class QPushButton;
class QTreeWidget;

namespace orv {

class TzelFLTCPPort;

class TFibreLaserPanel : public TPortPanel {
 public:
  explicit TFibreLaserPanel(TzelFLTCPPort& port,
                            TLecMaker connectToLec = ConnectToMarkingApplication);

  // Changes the port only when a controller with a name has been chosen.
  void Store() override;

 private:
  void Search();
  void ShowChoices();

  TzelFLTCPPort& FPort;
  TLecMaker FConnect;
  QString FSearchedAddress;  // address of the adapter in whose network the nodes were found
  QTreeWidget* FAdapters;
  QTreeWidget* FNodes;
  QLabel* FAdapterStatus;
  QLabel* FNodeStatus;
  QPushButton* FSearch;
};

}  // namespace orv
