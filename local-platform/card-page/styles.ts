export const styles = `
* { box-sizing: border-box; margin: 0 }
[hidden] { display: none }
body { background: #fff; color: #1d2733; font: 16px/1.45 system-ui, sans-serif; min-height: 100vh; display: flex; flex-direction: column }
main { flex: 1; display: grid; align-content: start }
section { padding: 24px 20px; width: 100%; max-width: 520px; margin: 0 auto }
h1 { font-size: 16px; font-weight: 500; color: #55606e }
h2 { font-size: 18px; margin-bottom: 16px }
.bill { max-width: none; background: #f1efe9 }
.bill > * { max-width: 480px; margin-inline: auto }
.total { font-size: 34px; font-weight: 700; letter-spacing: -0.5px }
ul { list-style: none; padding: 0; margin-top: 16px }
li { display: flex; justify-content: space-between; gap: 16px; padding: 8px 0; border-top: 1px solid #dcd8cd }
li span:first-child { display: grid; overflow-wrap: anywhere; color: #55606e }
li b { font-weight: 500; color: #1d2733 }
li span:last-child { font-variant-numeric: tabular-nums }
form { display: grid; gap: 14px }
label { display: grid; gap: 4px; font-size: 14px; font-weight: 500 }
input { font: inherit; font-size: 16px; width: 100%; min-height: 46px; padding: 0 12px; border: 1px solid #8b95a1; border-radius: 6px; background: #fff; color: inherit }
input:focus-visible, button:focus-visible, a:focus-visible { outline: 3px solid #9db8f2; outline-offset: 1px }
.row { display: grid; grid-template-columns: 1fr 1fr; gap: 14px }
button { font: inherit; cursor: pointer }
[type=submit], .button { display: block; width: 100%; min-height: 50px; border: 0; border-radius: 6px; background: #2c4fb3; color: #fff; font-weight: 600 }
[type=submit]:disabled { background: #6c7ea8 }
.button { line-height: 50px; text-align: center; text-decoration: none }
.button + .button { margin-top: 12px; background: #e8ecf7; color: #2c4fb3 }
.danger { background: #b3261e }
.give-up { text-align: center; line-height: 44px; color: #2c4fb3 }
.refusal { background: #fdecec; color: #97191c; border-radius: 6px; padding: 12px }
.note { color: #55606e; font-size: 14px }
.cards { display: flex; flex-wrap: wrap; align-items: center; gap: 8px; margin-bottom: 20px; padding: 12px; border-radius: 6px; background: #f1f4fb; font-size: 14px }
.cards span { width: 100% }
.cards button { min-height: 44px; padding: 0 14px; border: 1px solid #8fa2d4; border-radius: 22px; background: #fff; color: #2c4fb3 }
.end { text-align: center; padding-top: 72px; display: grid; justify-items: center; gap: 10px }
.end h1 { font-size: 22px; font-weight: 700; color: inherit }
.end svg { width: 64px; padding: 14px; border-radius: 50%; fill: none; stroke: #fff; stroke-width: 2.6; stroke-linecap: round; stroke-linejoin: round; background: #6b7683 }
.good svg { background: #1c7a43 }
footer { padding: 16px 20px; text-align: center; font-size: 13px; color: #55606e }
@media (min-width: 820px) {
  main:has(.bill) { grid-template-columns: 1fr 1fr; align-content: stretch }
  .bill, .pay { padding: 64px 48px }
  .bill > * { max-width: 400px; margin-inline: auto 0 }
  .pay { margin: 0 }
}
`;
