import { useEffect, useRef, useState } from 'react'

const turnTime = 1600

/** Turns the blades in the picture for a moment after a press, because the fan never reports its state. */
export function useShortTurn(): [speed: number, turn: (speed: number) => void] {
  const [speed, setSpeed] = useState(0)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  const turn = (next: number) => {
    clearTimeout(timer.current)
    setSpeed(next)
    timer.current = setTimeout(() => setSpeed(0), turnTime)
  }
  return [speed, turn]
}
