"""Grows a row of letters by rules, for example a storey for the rock of a pattern:

    grammar.py "(A)" A=wA A=hhA A=fA A=u      # (hhwfwhhu)

Each step replaces all letters that have rules by one of these, drawn anew; it ends after 20 steps or 9 letters.
"""
import random
import sys


def generate(axiom, rules, max_steps, stop_at_length):
    """rules are pairs of a symbol and the symbols that take its place. Symbols without a rule are dropped."""
    known = {}
    for symbol, replacement in rules:
        choices = known.setdefault(symbol, [])
        if replacement in choices:
            print(f"Replacement rule already present: {symbol} {replacement}", file=sys.stderr)
        else:
            choices.append(replacement)
    state = list(axiom)
    for _ in range(max_steps):
        if len(state) >= stop_at_length:
            break
        for symbol in state:
            if symbol not in known:
                print(f"variable not found in replacement rules: {symbol}", file=sys.stderr)
        state = [part for symbol in state if symbol in known for part in random.choice(known[symbol])]
    return state


def main(axiom, *rules):
    rules = [tuple(rule.split("=", 1)) for rule in rules]
    letters = {*axiom, *"".join(replacement for _, replacement in rules)} - {symbol for symbol, _ in rules}
    print("".join(generate(axiom, rules + [(letter, letter) for letter in letters], 20, 9)))


if __name__ == "__main__":
    main(*sys.argv[1:])
