#include "host/devices/lasers/node_search.h"

#include <QDeadlineTimer>
#include <QDialogButtonBox>
#include <QProgressBar>
#include <QTimer>
#include <QVBoxLayout>
#include <thread>

#include "common/text/translate.h"
#include "drawing/xml/xml_values.h"
#include "model/base/errors.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/forms/form.h"

namespace orv {
namespace {

using namespace std::chrono_literals;

std::vector<TLaserNode> ParseNodes(const QByteArray& text) {
  pugi::xml_document document;
  if (!xml::Parse(document, text)) return {};
  std::vector<TLaserNode> nodes;
  for (const pugi::xml_node entry : document.child("LECList").children()) {
    if (entry.type() != pugi::node_element) continue;
    nodes.push_back({QString::fromUtf8(entry.attribute("ip").value()),
                     QString::fromUtf8(entry.attribute("name").value()).trimmed()});
  }
  return nodes;
}

std::vector<TLaserNode> Poll(const TNodeSearch& search, const std::stop_token& stop) {
  const std::unique_ptr<TLec> lec = search.Connect();
  lec->AttachBroadcast(search.AdapterAddress);
  std::vector<TLaserNode> nodes;
  const QDeadlineTimer deadline(search.TimeOut);
  do {
    nodes = ParseNodes(lec->GetNodeList());
    std::this_thread::sleep_for(50ms);
  } while (nodes.empty() && !deadline.hasExpired() && !stop.stop_requested());
  lec->ReleaseBroadcast();
  if (stop.stop_requested()) return {};
  return nodes;
}

class TfSearchWait : public TzelForm {
 public:
  TfSearchWait(QWidget* owner, std::chrono::seconds waitTime)
      : TzelForm("fSearchWait", N_("Searching for lasers"), owner) {
    auto* const secondsLeft = new QProgressBar;
    secondsLeft->setMaximum(static_cast<int>(std::max(waitTime, 1s).count()));
    secondsLeft->setValue(secondsLeft->maximum());
    secondsLeft->setTextVisible(false);
    secondsLeft->setMinimumWidth(320);
    auto* const buttons = new QDialogButtonBox(QDialogButtonBox::Cancel);
    auto* const column = new QVBoxLayout(this);
    column->addWidget(NewLabel(N_("Waiting for lasers on this network to answer...")));
    column->addWidget(secondsLeft);
    column->addWidget(buttons);

    auto* const timer = new QTimer(this);
    connect(timer, &QTimer::timeout, this,
            [=] { secondsLeft->setValue(secondsLeft->value() - 1); });
    connect(buttons, &QDialogButtonBox::rejected, this, &QDialog::reject);
    timer->start(1s);
  }
};

}  // namespace

std::unique_ptr<TLec> ConnectToMarkingApplication() {
  throw EzelException(Tr("The laser marking application is not available on this system"));
}

TNodeSearchResult SearchLecNodes(QWidget* owner, const TNodeSearch& search) {
  TfSearchWait wait(owner, search.TimeOut);
  TNodeSearchResult result;
  std::jthread thread([&](const std::stop_token& stop) {
    try {
      result.Nodes = Poll(search, stop);
    } catch (const std::exception& error) {
      result.Error = QString::fromUtf8(error.what());
    }
    QMetaObject::invokeMethod(&wait, &QDialog::accept, Qt::QueuedConnection);
  });
  wait.ShowModal();
  thread.request_stop();
  thread.join();
  return result;
}

}  // namespace orv
