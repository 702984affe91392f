#include "packages/framework/printing/print_check.h"

#include <set>

#include "common/threads/waiter.h"
#include "container/datasets/client_data_set.h"
#include "drawing/surface/surface.h"
#include "model/base/errors.h"
#include "model/devices/printer/direct_printer.h"
#include "model/document/datasources/connections.h"
#include "model/document/formulas/formula.h"
#include "model/document/printed_shapes.h"
#include "model/document/widgets/date_time.h"
#include "model/objects/sources/origins.h"
#include "model/objects/sources/printed_data.h"
#include "model/objects/sources/upcoming_labels.h"
#include "packages/framework/printing/chosen_records.h"
#include "packages/framework/printing/label_checks.h"
#include "packages/framework/printing/print_qty.h"
#include "packages/framework/printing/printing_state.h"

namespace orv {
namespace {

constexpr TWait kCheckingRecords{N_("Checking the labels of all records..."),
                                 N_("You have stopped the check before the print.")};

void FindMissingColumns(TzelObjectsDB& label, TPrintFaults& faults) {
  for (const auto& [column, object] : MissingColumns(label))
    faults.Add(Tr("The records lack this column, so what follows it prints nothing."), object,
               column);
}

void FindUnprintable(const TzelCustomDevice& device, TzelObjectsDB& label, const TzelPrintQty& qty,
                     TPrintFaults& faults) {
  const TUnprintableObjects objects = ObjectsInOffsetArea(device, label, &qty);
  const QString what =
      Tr("%1 cannot print at the place of this object, and would cut it.").arg(device.DeviceName());
  for (const QString& name : objects.Names) faults.Add(what, name, objects.PaperHint);
}

// Checks the printed parts of a label as it is shown.
class TLabelCheck {
 public:
  // Ignores what is only known to the printer itself, such as the answers to its own prompts and
  // the records that it reads.
  TLabelCheck(TzelObjectsDB& label, const TShapeSet& overTheEdge, bool isDirectPrinter,
              TPrintFaults& faults)
      : FLabel(label), FFaults(faults), FObjects(label, overTheEdge, FOrigins, faults) {
    for (TZWDeShapeBase* const shape : PrintedShapes(label))
      if (!isDirectPrinter || !FOrigins.Has(*shape, TOrigin::PrinterAlone))
        FAll.Shapes.push_back(shape);
    for (TzelFormula* const formula : label.WidgetList().GetFormulasList())
      if (formula->GetClientCount() > 0 &&
          !(isDirectPrinter && FOrigins.ChangesOnPrinter(*formula)))
        FAll.Formulas.push_back(formula);
    for (TzelDateTime* const date : label.WidgetList().GetDateTimeList())
      if (date->GetClientCount() > 0 &&
          !(isDirectPrinter && FOrigins.Has(*date, TOrigin::PrinterAlone)))
        FAll.Dates.push_back(date);
    FAll.Queries = PrintedSources(label);
    std::erase_if(FAll.Queries, [&](const TzelDatasource* query) {
      return isDirectPrinter && query->GetDataBehavior() == TzelDataBehavior::zeldbSQLDatabase;
    });
    FindCounted();
  }

  // The counters that select records of the printed queries.
  const std::vector<TzelCounter*>& Counters() const { return FCounters; }

  // `record` is 0 if there is none.
  void LookAt(int record) { LookAt(FAll, record); }
  // Only checks what follows the counters by way of queries.
  void LookAtCounted(int record) { LookAt(FCounted, record); }
  void LookAtQueries(int record) { LookAt({.Queries = FAll.Queries}, record); }

  void LookAtQuantity(const QString& fieldName, int record) {
    TzelDatasource& source = *FLabel.GetDBConnections().GetActiveDatasource();
    if (const QString amount = source.GetFaultyQty(fieldName); !amount.isEmpty())
      FFaults.Add(Tr("This quantity is no whole number, so the record gets no label."), fieldName,
                  amount, record);
  }

  // Finds the faults that need all records.
  void Finish() { FObjects.Finish(); }

 private:
  struct TParts {
    std::vector<TzelDatasource*> Queries;
    std::vector<TzelFormula*> Formulas;
    std::vector<TzelDateTime*> Dates;
    std::vector<TZWDeShapeBase*> Shapes;
  };

  void FindCounted() {
    for (TzelDatasource* const query : FAll.Queries) {
      const std::vector<TzelCounter*>& counters = FOrigins.CountersOf(*query);
      if (!counters.empty()) FCounted.Queries.push_back(query);
      for (TzelCounter* const counter : counters)
        if (std::ranges::find(FCounters, counter) == FCounters.end()) FCounters.push_back(counter);
    }
    if (FCounters.empty()) return;
    const auto isCounted = [this](auto* object) {
      return FOrigins.Has(*object, TOrigin::CountedRecord);
    };
    std::ranges::copy_if(FAll.Formulas, std::back_inserter(FCounted.Formulas), isCounted);
    std::ranges::copy_if(FAll.Dates, std::back_inserter(FCounted.Dates), isCounted);
    std::ranges::copy_if(FAll.Shapes, std::back_inserter(FCounted.Shapes), isCounted);
  }

  void LookAt(const TParts& parts, int record) {
    // Some queries find no record, as after a mistyped article number in a prompt. But many
    // articles may rightly have no special offer, for example.
    for (TzelDatasource* const query : parts.Queries) {
      if (query->Dataset().Active() && query->Dataset().IsEmpty())
        FFaults.Add(Tr("The query has found no record, so the label lacks its data."),
                    query->DatasourceName(), SoughtBy(*query), record, true);
    }
    for (TzelFormula* const formula : parts.Formulas) {
      try {
        formula->CheckNumbers();
      } catch (const EzelException& error) {
        FFaults.Add(Tr("The formula cannot be calculated. The print would stop there."),
                    formula->Name(), error.Message(), record);
      }
    }
    for (const TzelDateTime* const date : parts.Dates) LookAtOffsets(*date, record);
    for (TZWDeShapeBase* const shape : parts.Shapes) FObjects.LookAt(*shape, record);
  }

  void LookAtOffsets(const TzelDateTime& date, int record) {
    for (const TzelDateTimeOffset& offset : date.Offsets())
      if (const QString text = offset.GetFaultyOffset(); !text.isEmpty())
        FFaults.Add(Tr("This offset is no whole number, so the date is printed without it."),
                    date.Name(), text, record);
  }

  // Returns what the query has looked for, such as the number of an article. Leaves out dates and
  // times of the clock, because the fault would be a new one at each print.
  QString SoughtBy(TzelDatasource& query) {
    QStringList values;
    for (TzelDBParameter& parameter : query.DBParameters().All()) {
      if (parameter.GetDataBehavior() == TzelDataBehavior::zeldbNone ||
          !FOrigins.FollowsClock(*parameter.GetDataLink()))
        values += parameter.GetSourceText();
    }
    return values.join(", ");
  }

  TzelObjectsDB& FLabel;
  TOrigins FOrigins;
  TPrintFaults& FFaults;
  TObjectFaults FObjects;
  TParts FAll;
  TParts FCounted;
  std::vector<TzelCounter*> FCounters;
};

// Shows and checks the labels of a print that have data of their own. These are the first one of
// each record, and those for which counters select other data. In the end, the label returns to its
// present state.
class TLabelWalk {
 public:
  // Without `records`, the label stays at its record. Without counters, all labels of a record are
  // the same.
  TLabelWalk(TzelObjectsDB& label, TDataSet* records, const std::vector<TzelCounter*>& counters,
             const TzelPrintQty& qty, TLabelCheck& check)
      : FUnseen(label.GetSurface()),
        FIsCounted(!counters.empty()),
        FUpcoming(label, counters),
        FChosen(label, qty),
        FRecords(records),
        FQtyField(qty.QtyFieldName),
        FCheck(check) {
    if (records) FAll.CloneCursor(*records);
  }

  // Returns false after the last label.
  bool Next() {
    if (FBatch == FChosen.Batches().end()) return false;
    TUpcomingLabels::TNumbers numbers = FUpcoming.NumbersOn(FBefore + FLabel);
    if (FLabel == 0) {
      FKnown.clear();
      FUpcoming.Show(numbers);
      LookAtRecord();
    } else if (!FKnown.contains(numbers)) {
      FUpcoming.Show(numbers);
      FCheck.LookAtCounted(FAll.RecNo());
    }
    FKnown.insert(std::move(numbers));
    GoOn();
    return true;
  }

 private:
  void LookAtRecord() {
    if (!FRecords) return FCheck.LookAt(0);
    if (FBatch->Labels == 0 && FQtyField.isEmpty()) return;
    FRecords->SetRecNo(FBatch->Record);
    FAll.GotoBookmark(FRecords->Bookmark());
    FBatch->Labels > 0 ? FCheck.LookAt(FAll.RecNo())
                       : FCheck.LookAtQuantity(FQtyField, FAll.RecNo());
  }

  void GoOn() {
    if (++FLabel < FBatch->Labels && FIsCounted) return;
    FBefore += FBatch->Labels;
    FLabel = 0;
    ++FBatch;
  }

  const TSurfaceUpdate FUnseen;
  const bool FIsCounted;
  TUpcomingLabels FUpcoming;
  const TChosenRecords FChosen;
  TDataSet* const FRecords;
  const QString FQtyField;
  TLabelCheck& FCheck;
  // Has no filter, so its numbers are those that the user sees in the database.
  TClientDataSet FAll;
  // The next label of the print: one of this batch, after those of all batches before it.
  std::vector<TChosenRecords::TBatch>::const_iterator FBatch = FChosen.Batches().begin();
  int FLabel = 0;
  int64_t FBefore = 0;
  std::set<TUpcomingLabels::TNumbers> FKnown;  // of this batch
};

void CheckLabels(TzelObjectsDB& label, const TzelPrintQty& qty, TLabelCheck& check) {
  // A stored label only gets the data of its first number, and during a print, only the present
  // label is checked.
  const bool isCounted = !qty.IsStored() && !label.GetDBState().Contains(DBState::odbInPrinting);
  const std::vector<TzelCounter*> counters =
      isCounted ? check.Counters() : std::vector<TzelCounter*>();
  const TPrintingState printing(label, {DBState::odbInPrinting, DBState::odbInCheck});
  TDataSet* const records = RecordsOf(label, qty);
  if (records && records->IsEmpty()) {
    check.LookAtQueries(0);
  } else if (records || !counters.empty()) {
    TLabelWalk walk(label, records, counters, qty, check);
    AwaitParts(kCheckingRecords, [&] { return walk.Next(); });
  } else {
    check.LookAt(0);
  }
  check.Finish();
}

}  // namespace

TPrintCheck::TPrintCheck(TzelObjectsDB& label)
    : FLabel(label), FOverTheEdge(ObjectsOverTheEdge(label)) {}

TPrintFaults TPrintCheck::FindFaults(const TzelCustomDevice& device,
                                     const TzelPrintQty& qty) const {
  TPrintFaults faults;
  FindUnprintable(device, FLabel, qty, faults);
  FindMissingColumns(FLabel, faults);
  const bool isDirectPrinter = dynamic_cast<const TzelDirectPrinterDevice*>(&device);
  TLabelCheck check(FLabel, FOverTheEdge, isDirectPrinter, faults);
  CheckLabels(FLabel, qty, check);
  if (isDirectPrinter) FindGrownBarcodes(FLabel, faults);
  return faults;
}

TPrintFaults TPrintCheck::FindFaults() const {
  TPrintFaults faults;
  TLabelCheck check(FLabel, FOverTheEdge, false, faults);
  CheckLabels(FLabel, {}, check);
  return faults;
}

}  // namespace orv
