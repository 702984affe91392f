// Looks for the controllers of fibre lasers on a network, through the laser marking application.
#pragma once

#include <QString>
#include <chrono>
#include <functional>
#include <memory>
#include <vector>

class QWidget;

namespace orv {

// The marking application's interface to controllers. All its functions may throw.
class TLec {
 public:
  virtual ~TLec() = default;
  virtual void AttachBroadcast(const QString& adapterAddress) = 0;
  // The controllers that have answered so far: <LECList><LEC ip="..." name="..."/></LECList>.
  virtual QByteArray GetNodeList() = 0;
  virtual void ReleaseBroadcast() = 0;
};

// Connects to the marking application. Called on the thread that searches.
using TLecMaker = std::function<std::unique_ptr<TLec>()>;

// Always throws an exception, because the marking application does not exist for this operating
// system.
std::unique_ptr<TLec> ConnectToMarkingApplication();

struct TLaserNode {
  QString IPAddress;
  QString Name;
};

struct TNodeSearch {
  TLecMaker Connect;
  QString AdapterAddress;
  std::chrono::seconds TimeOut;
};

struct TNodeSearchResult {
  std::vector<TLaserNode> Nodes;
  QString Error;
};

// Searches in a separate thread until a controller answers. In the meantime, the user sees the
// remaining time and can cancel.
TNodeSearchResult SearchLecNodes(QWidget* owner, const TNodeSearch& search);

}  // namespace orv
