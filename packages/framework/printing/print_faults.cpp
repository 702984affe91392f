#include "packages/framework/printing/print_faults.h"

#include <QDialogButtonBox>
#include <QHeaderView>
#include <QLabel>
#include <QPushButton>
#include <QTreeWidget>
#include <QVBoxLayout>
#include <ranges>

#include "common/text/translate.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/forms/form.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// Combines the parts of a fault to one key. The separator is a control character, because names
// cannot contain any.
QString KeyOf(const QString& what, const QString& object, const QString& data) {
  return what + u'\x1f' + object + u'\x1f' + data;
}

QString KeyOf(const TPrintFault& fault) {
  return KeyOf(fault.What, fault.Object, fault.Data);
}

constexpr int kMostParts = 20;

// Joins the parts of a cell, and leaves out those that nobody would read.
QString Joined(const QStringList& parts) {
  return parts.first(std::min<qsizetype>(parts.size(), kMostParts)).join(u", ") +
         (parts.size() > kMostParts ? u", …"_s : QString());
}

// Returns the numbers of the records as a text such as "3, 7, 12 to 40".
QString RecordsText(const std::set<int>& records) {
  QStringList ranges;
  for (auto next = records.begin(); next != records.end() && ranges.size() <= kMostParts;) {
    const int first = *next;
    int last = first;
    while (++next != records.end() && *next == last + 1) ++last;
    ranges += last == first ? QString::number(first) : Tr("%1 to %2").arg(first).arg(last);
  }
  return Joined(ranges);
}

struct TLine {
  const TPrintFault* Fault;  // the first one of the line
  QStringList Data;
  std::set<int> Records;
};

std::vector<TLine> LinesOf(const std::vector<TPrintFault>& faults) {
  std::vector<TLine> lines;
  std::map<QString, size_t> shared;
  for (const TPrintFault& fault : faults) {
    size_t place = lines.size();
    if (fault.SharesLine)
      place = shared.try_emplace(KeyOf(fault.What, fault.Object, {}), place).first->second;
    if (place == lines.size()) lines.push_back({&fault, {}, {}});
    TLine& line = lines[place];
    if (!fault.Data.isEmpty()) line.Data += fault.Data;
    line.Records.insert(fault.Records.begin(), fault.Records.end());
  }
  return lines;
}

enum TColumn { kObject, kData, kRecords, kColumnCount };

void ListFaults(const std::vector<TPrintFault>& faults, QTreeWidget& list) {
  QFont bold = list.font();
  bold.setBold(true);
  QHash<QString, QTreeWidgetItem*> headings;
  for (const auto& [fault, data, records] : LinesOf(faults)) {
    QTreeWidgetItem*& heading = headings[fault->What];
    if (!heading) {
      heading = new QTreeWidgetItem(&list, {fault->What});
      heading->setFirstColumnSpanned(true);
      heading->setToolTip(0, PlainToolTip(fault->What));
      heading->setFont(0, bold);
      heading->setExpanded(true);
    }
    if (fault->Object.isEmpty() && data.isEmpty() && records.empty()) continue;
    auto* const row = new QTreeWidgetItem(heading);
    const QString cells[] = {fault->Object, Joined(data), RecordsText(records)};
    for (int column = 0; column < kColumnCount; ++column) {
      row->setText(column, cells[column].simplified());  // long texts would fill the list
      row->setToolTip(column, PlainToolTip(cells[column]));
    }
  }
}

class TfrmPrintFaults : public TzelForm {
 public:
  TfrmPrintFaults(const std::vector<TPrintFault>& faults, QWidget* parent)
      : TzelForm("frmPrintFaults", N_("Check before printing"), parent) {
    auto* const column = new QVBoxLayout(this);
    auto* const heading = new QLabel(Tr("The labels would not come out as they should:"));
    column->addWidget(heading);

    auto* const list = new QTreeWidget;
    list->setHeaderLabels({Tr("Object"), Tr("Data"), Tr("Records")});
    list->setSelectionMode(QAbstractItemView::ExtendedSelection);
    list->setTextElideMode(Qt::ElideMiddle);
    ListFaults(faults, *list);
    list->header()->resizeSection(kObject, 180);
    list->header()->resizeSection(kData, 500);
    column->addWidget(list);

    auto* const buttons = new QDialogButtonBox(QDialogButtonBox::Cancel);
    buttons->addButton(Tr("Print all the same"), QDialogButtonBox::AcceptRole)
        ->setAutoDefault(false);
    buttons->button(QDialogButtonBox::Cancel)->setDefault(true);
    connect(buttons, &QDialogButtonBox::accepted, this, &QDialog::accept);
    connect(buttons, &QDialogButtonBox::rejected, this, &QDialog::reject);
    column->addWidget(buttons);
    buttons->button(QDialogButtonBox::Cancel)->setFocus();
    resize(880, 400);
  }
};

}  // namespace

void TPrintFaults::Add(const QString& what, const QString& object, const QString& data, int record,
                       bool sharesLine) {
  const auto [place, isNew] = FPlaces.try_emplace(KeyOf(what, object, data), FFaults.size());
  if (isNew) FFaults.push_back({what, object, data, {}, sharesLine});
  if (record > 0) FFaults[place->second].Records.insert(record);
}

QString TPrintFaults::Text() const {
  constexpr size_t kMostLines = 8;
  QStringList lines;
  for (const TPrintFault& fault : FFaults | std::views::take(kMostLines)) {
    QStringList parts{fault.Object, fault.Data, fault.What};
    parts.removeAll(QString());
    lines += parts.join(u": "_s);
  }
  if (FFaults.size() > kMostLines) lines += u"…"_s;
  return lines.join(u'\n');
}

bool AcceptsFaults(QWidget* parent, const TPrintFaults& faults, TAcceptedFaults& accepted) {
  std::vector<TPrintFault> news;
  for (const TPrintFault& fault : faults.All())
    if (!accepted.contains(KeyOf(fault))) news.push_back(fault);
  if (news.empty()) return true;
  if (TfrmPrintFaults(news, parent).ShowModal() != TModalResult::mrOk) return false;
  for (const TPrintFault& fault : news) accepted.insert(KeyOf(fault));
  return true;
}

}  // namespace orv
