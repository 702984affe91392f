#include "host/printing/label_data.h"

#include <ranges>

#include "common/text/translate.h"
#include "common/threads/waiter.h"
#include "container/datasets/error.h"
#include "drawing/editor/undo/editor_undo.h"
#include "model/document/datasources/connections.h"
#include "model/document/datasources/file_state.h"
#include "model/document/objects_db.h"
#include "model/document/prompts/prompt.h"
#include "model/objects/sources/origins.h"
#include "model/objects/sources/printed_data.h"
#include "packages/aux/core/prompts/prompt_input.h"
#include "packages/framework/printing/print_qty.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

// Returns the datasources of the printed fields, without those that the printer reads itself.
std::vector<TzelDatasource*> SourcesToRead(TzelObjectsDB& label) {
  std::vector<TzelDatasource*> sources = PrintedSources(label);
  std::erase_if(sources, [](const TzelDatasource* source) {
    return source->SQLLog() || source->GetDataBehavior() != TzelDataBehavior::zeldbOLEDatabase;
  });
  return sources;
}

enum class TFiles { Unchanged, Changed, Lost };

// Returns what has happened to the files since the records were read. Those of a pulled USB stick,
// for example, are lost.
TFiles FilesOf(const TzelDatasource& source) try {
  if (!source.HasChangedFile()) return TFiles::Unchanged;
  RequireFiles(source.DBConnection().GetADOConnection().ConnectionString(), source.SQLText());
  return TFiles::Changed;
} catch (const EDataSetError&) {
  return TFiles::Lost;
}

EDataSetError LacksEntry(TzelPrompt& prompt) {
  const QString request = Tr("Choose a value for \"%1\" from its list.");
  const QString place =
      AsDevicePrompt(&prompt)
          ? Tr("The list appears before a print if \"Do not show prompt dialog\" is not ticked.")
          : Tr("The list is in the window \"Prompt list\".");
  return EDataSetError(request.arg(prompt.GetPrompt()) + u' ' + place);
}

// Cuts long texts, but keeps the place where they differ.
TFieldText Shortened(const TFieldText& texts) {
  constexpr qsizetype kLongest = 40;
  const qsizetype same = std::ranges::mismatch(texts.Shown, texts.Now).in1 - texts.Shown.begin();
  const bool isCutInFront = same >= kLongest && texts.Shown != texts.Now;
  const qsizetype first = isCutInFront ? same - kLongest / 2 : 0;
  const auto cut = [=](const QString& text) {
    const QString dots = u"…"_s;
    return (isCutInFront ? dots : QString()) + text.mid(first, kLongest) +
           (text.size() > first + kLongest ? dots : QString());
  };
  return {cut(texts.Shown), cut(texts.Now)};
}

bool IsActive(const TzelDatasource& source, TzelObjectsDB& label) {
  return &source == label.GetDBConnections().GetActiveDatasource();
}

void Renew(TzelDatasource& source, TzelObjectsDB& label, std::vector<TzelPrompt*> prompts,
           const TzelPrintQty& qty) {
  const auto looksUpHere = [&](TzelPrompt& prompt) {
    return prompt.GetLookupDataLink().zelDatasource() == &source;
  };
  const auto findsItsEntry = [&](TzelPrompt* prompt) {
    return looksUpHere(*prompt) && prompt->GetLookupDataLink().Find(prompt->GetText());
  };
  std::erase_if(prompts, std::not_fn(findsItsEntry));
  // The label stays at its record among those that can be printed or that a prompt lists. Other
  // queries, such as one for the prices of an article, return the wanted record first.
  const bool isActive = IsActive(source, label);
  if (isActive || label.WidgetList().Find<TzelPrompt>(looksUpHere))
    ReadAgain(source, label);
  else
    source.Read();
  if (isActive && qty.PrintDatabase) return;  // whichever record a prompt has selected
  const auto lost = std::ranges::find_if_not(prompts, findsItsEntry);
  if (lost != prompts.end()) throw LacksEntry(**lost);
}

// Returns whether a default text has to select the record that the label shows of this table. It
// does not if all records are printed, if there is none, or if a prompt has selected one.
bool NeedsDefaultText(TzelDatasource& table, TzelObjectsDB& label, const TzelPrintQty& qty) {
  const bool isWalked = qty.PrintDatabase && IsActive(table, label);
  return !isWalked && !table.Dataset().IsEmpty() &&
         !label.WidgetList().Find<TzelPrompt>([&](TzelPrompt& prompt) {
           const TzelLookupDatalink& lookup = prompt.GetLookupDataLink();
           return lookup.zelDatasource() == &table && lookup.Find(prompt.GetText());
         });
}

}  // namespace

std::vector<TzelDatasource*> ChangedSources(TzelObjectsDB& label) {
  std::vector<TzelDatasource*> sources;
  for (TzelDBConnection& connection : label.GetDBConnections().All())
    for (TzelDatasource& source : connection.Datasources().All())
      if (FilesOf(source) == TFiles::Changed) sources.push_back(&source);
  return sources;
}

std::vector<TzelDatasource*> UnreadSources(TzelObjectsDB& label) {
  std::vector<TzelDatasource*> sources = SourcesToRead(label);
  std::erase_if(sources, [](TzelDatasource* source) {
    const bool isRead = source->Dataset().Active() && FilesOf(*source) != TFiles::Lost;
    return isRead || source->DBConnection().IsRefused();
  });
  return sources;
}

QString ReadAgain(const std::vector<TzelDatasource*>& sources, TzelObjectsDB& label) {
  QString message;
  for (TzelDatasource* const source : sources) {
    try {
      ReadAgain(*source, label);
    } catch (const Ezel& error) {
      message = error.Message();
    }
  }
  return message;
}

std::optional<TFieldText> UnconfirmedChange(TzelObjectsDB& label, const TzelPrintQty& qty) {
  constexpr size_t kMostTexts = 8;
  std::vector<TFieldText> texts;
  for (TzelDatasource* const source : PrintedSources(label)) {
    // The check before a print names queries without a record.
    const bool isEmpty = source->Dataset().Active() && source->Dataset().IsEmpty();
    const bool isWalked = qty.PrintDatabase && IsActive(*source, label);
    if (!isEmpty && !isWalked)
      std::ranges::move(DoubtfulTexts(*source, label), std::back_inserter(texts));
  }
  const auto isSame = [](const TFieldText& text) { return text.Shown == text.Now; };
  if (std::ranges::all_of(texts, isSame)) return std::nullopt;
  if (texts.size() > kMostTexts) std::erase_if(texts, isSame);
  QStringList shown, now;
  for (const TFieldText& text : texts | std::views::take(kMostTexts)) {
    const TFieldText shortened = Shortened(text);
    shown += shortened.Shown;
    now += shortened.Now;
  }
  return TFieldText{shown.join(", "), now.join(", ")};
}

void ConfirmRecords(TzelObjectsDB& label) {
  for (TzelDatasource* const source : PrintedSources(label)) source->Confirm();
}

bool NumbersRecords(const TzelPrintQty& qty) {
  return qty.PrintDatabase && (qty.UseRecordQtyList || qty.RecordTo > 0);
}

void RenewQueries(TzelObjectsDB& label, const std::vector<TzelPrompt*>& prompts,
                  const TzelPrintQty& qty) {
  for (TzelDatasource* const source : SourcesToRead(label)) {
    // One that cannot be read prints the data that the label still has, unless that belongs to
    // another entry of a prompt.
    const bool canBeRead = source->Dataset().Active() && FilesOf(*source) != TFiles::Lost;
    const bool isWanted = canBeRead || source->IsOutdated();
    // A new query could return other records under the numbers of the request, or for the current
    // one.
    const bool keepsNumbers = (!qty.PrintDatabase || NumbersRecords(qty)) &&
                              IsActive(*source, label) && source->Dataset().RecordCount() > 1;
    if (source->DBParameters().Count() > 0 && isWanted && !keepsNumbers)
      Renew(*source, label, prompts, qty);
  }
}

void ConfirmEntries(const std::vector<TzelPrompt*>& prompts) {
  for (TzelPrompt* const prompt : prompts) {
    const TzelLookupDatalink& lookup = prompt->GetLookupDataLink();
    auto* const source = dynamic_cast<TzelDatasource*>(lookup.zelDatasource());
    if (source && lookup.Find(prompt->GetText()) == source->Dataset().Bookmark()) source->Confirm();
  }
}

void EnterShownValues(TzelObjectsDB& label) {
  const TUndoLock noUndo(label.GetSurface());
  const TSurfaceUpdate oneRepaint(label.GetSurface());
  for (TzelPrompt* const prompt : label.WidgetList().GetFormularPromptList()) {
    const QString shown = ShownValue(*prompt);
    if (shown != prompt->GetSourceValue().toString()) CommitPromptValue(*prompt, shown);
  }
}

void RequireEntries(TzelObjectsDB& label, const std::vector<TzelPrompt*>& prompts,
                    const TzelPrintQty& qty) {
  const std::vector<TzelDatasource*> printed = SourcesToRead(label);
  for (TzelPrompt* const prompt : prompts) {
    auto* const table = dynamic_cast<TzelDatasource*>(prompt->GetLookupDataLink().zelDatasource());
    const bool isPrinted = std::ranges::find(printed, table) != printed.end();
    if (isPrinted && table->IsOutdated() && !prompt->LastValue().isEmpty())
      throw EDataSetError(QString(Tr("The table in which \"%1\" is looked up could not be read."))
                              .arg(prompt->GetPrompt()));
    // A list that can be edited takes other values, unless the label shows the table.
    const bool needsEntry = prompt->LastValue().isEmpty()
                                ? isPrinted && NeedsDefaultText(*table, label, qty)
                                : isPrinted || !prompt->EditList();
    if (needsEntry && HasUnlistedEntry(*prompt)) throw LacksEntry(*prompt);
  }
}

TShownRecord::TShownRecord(TzelObjectsDB& label)
    : FLabel(label),
      FReading(label.GetDBConnections().Reading()),
      FRecord(FReading ? label.GetDBConnections().GetActiveDataset()->Bookmark() : 0) {}

TShownRecord::~TShownRecord() {
  TzelDBConnections& connections = FLabel.GetDBConnections();
  if (FReading == 0 || connections.Reading() != FReading) return;
  TzelDatasource& source = *connections.GetActiveDatasource();
  try {
    source.Dataset().GotoBookmark(FRecord);
    // Some prompts forget their entry after a print. They have then looked up their default text in
    // the datasource.
    for (TzelPrompt* const prompt : FLabel.WidgetList().GetPromptList())
      if (prompt->DeletePrevious() && prompt->GetLookupDataLink().zelDatasource() == &source)
        prompt->GetLookupDataLink().DoLocate(prompt->GetText());
  } catch (const Ezel& error) {
    source.DBConnection().ReportError(error.Message());
  }
}

}  // namespace orv
